import { colors, gradients } from "@/core/design/colors";

import { LargeButton, type LargeButtonProps } from "./LargeButton";

/** The one light surface of a screen: its next step. */
export const MainButton = (props: LargeButtonProps) => (
  <LargeButton {...props} color={colors.ground} gradient={gradients.main} />
);
