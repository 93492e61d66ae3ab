import { isRecord, recordsOf, trimmedText } from "@/core/fromOutside";

import { isRefusal } from "../isSuccess";
import { pushes } from "../robotApi";
import type { RobotMessage } from "../robotMessage";

/** A fault of the robot. Texts that the robot leaves out are empty. */
export type Fault = {
  name: string;
  type: string;
  level: string;
  detail: string;
  message: string;
  recoveryPolicy: string;
  isRecoverable: boolean;
  isReportRequired: boolean;
};

export type FaultReport = {
  faults: Fault[];
  level: string;
  /** True if the report must not open the dialog. */
  isQuiet: boolean;
  /** Identifies the faults, including their levels and measured values. */
  signature: string;
};

type Fields = Record<string, unknown>;

const firstText = (...values: unknown[]) => values.map(trimmedText).find(Boolean) ?? "";

const nameOf = (item: Fields) => firstText(item.fault_name, item.name, item.fault_id);
const messageOf = (item: Fields) => firstText(item.app_message, item.detail, item.message);

/** Reads the faults in a message. `null` means that there are none, `undefined` that the message does not say. */
export function readFaultReport({ title, data }: RobotMessage): FaultReport | null | undefined {
  const isReply = title === pushes.robotFaultAnswer;
  if ((!isReply && title !== pushes.robotFault) || !isRecord(data)) return undefined;
  if (isReply && isRefusal(data)) return undefined;
  if (data.event === "cleared" || data.display_level === "OK" || data.exp_level === "OK") return null;

  const active = recordsOf(data.active_faults);
  const isListed = active.length > 0;
  const main = isListed ? active : recordsOf([data.primary_fault]).filter((item) => nameOf(item) || messageOf(item));
  const [first] = main;
  if (!first) return null;
  const others = isListed ? [] : recordsOf([data.most_severe]).filter((item) => item.fault_id !== first.fault_id);
  return {
    faults: [...main, ...others].map((item) => readFault(item, data)),
    level: firstText(data.display_level, first.display_level),
    isQuiet: data.prompt_type === "none",
    signature: main.map(signatureOf).join("|"),
  };
}

/** If a fault has no level or no flags of its own, those of the whole report count. */
function readFault(item: Fields, report: Fields): Fault {
  const detail = firstText(item.detail, item.app_message, item.message);
  const message = messageOf(item);
  return {
    name: nameOf(item),
    type: firstText(item.fault_type),
    level: firstText(item.display_level, report.display_level),
    detail,
    message: message === detail ? "" : message,
    recoveryPolicy: firstText(item.recovery_policy),
    isRecoverable: (item.recoverable ?? report.recoverable) === true,
    isReportRequired: (item.report_required ?? report.report_required) === true,
  };
}

const signatureOf = ({ fault_id, hardware_id, name, value, display_level, app_message }: Fields) =>
  [fault_id, hardware_id, name, value, display_level, app_message].filter(Boolean).join(":");
