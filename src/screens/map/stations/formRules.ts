import type { TextKey } from "@/texts";

import type { StationFormValues } from "../tasks/robotTask";

export const stationMaxLengths = { name: 20, broadcast: 500 };

export const emptyForm: StationFormValues = { name: "", emotion: "", action: "", vipCheck: "", broadcast: "" };

/** The errors that prevent a form from being submitted, by field. */
export function formErrorsOf({ name, broadcast }: StationFormValues) {
  const errors: Partial<Record<"name" | "broadcast", TextKey>> = {};
  if (!name) errors.name = "map.stationCreate.infoModal.validation.nameRequired";
  if (name.length > stationMaxLengths.name) errors.name = "map.stationCreate.infoModal.validation.nameMaxLength";
  if (broadcast.length > stationMaxLengths.broadcast)
    errors.broadcast = "map.stationCreate.infoModal.validation.broadcastMaxLength";
  return errors;
}
