import { colors, gradients } from "@/core/design/colors";

import { LargeButton, type LargeButtonProps } from "./LargeButton";

/** The button for the next step. It is the only light surface of a screen. */
export const MainButton = (props: LargeButtonProps) => (
  <LargeButton {...props} color={colors.background} gradient={gradients.main} />
);
