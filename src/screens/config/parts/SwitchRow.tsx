import type { ComponentProps } from "react";

import { ConfigSwitch } from "@/core/views/controls/ConfigSwitch";

import { SettingRow } from "./SettingRow";

type SwitchRowProps = Omit<ComponentProps<typeof ConfigSwitch>, "label"> &
  Pick<ComponentProps<typeof SettingRow>, "title" | "description" | "style">;

export const SwitchRow = ({ title, description, style, ...control }: SwitchRowProps) => (
  <SettingRow title={title} description={description} style={style}>
    <ConfigSwitch label={title} {...control} />
  </SettingRow>
);
