import type { TextKey } from "@/texts";

import type { StationFormValues } from "../tasks/robotTask";

export const MAX_LENGTH = { name: 20, broadcast: 500 };

export const emptyForm: StationFormValues = { name: "", emotion: "", action: "", vipCheck: "", broadcast: "" };

/** The errors that prevent a form from being submitted, by field. */
export function faultsOf({ name, broadcast }: StationFormValues) {
  const faults: Partial<Record<"name" | "broadcast", TextKey>> = {};
  if (!name) faults.name = "map.stationCreate.infoModal.validation.nameRequired";
  if (name.length > MAX_LENGTH.name) faults.name = "map.stationCreate.infoModal.validation.nameMaxLength";
  if (broadcast.length > MAX_LENGTH.broadcast)
    faults.broadcast = "map.stationCreate.infoModal.validation.broadcastMaxLength";
  return faults;
}
