import { useEffect } from "react";

import { useConfirm } from "@/core/overlays/useConfirm";

import { useTeachingQuestion } from "./mayEndTeaching";

/** Shows the question of `mayEndTeaching` over whatever screen is open. */
export function TeachingDialog() {
  const { confirm, confirmDialog } = useConfirm();
  useEffect(() => useTeachingQuestion.setState({ confirm }), [confirm]);
  return confirmDialog;
}
