import { DialogCard } from "@/core/overlays/DialogCard";
import { useTranslation } from "@/texts";

import { SlideVerify } from "./SlideVerify";
import { type SlideVerifyProps, useSlideVerify } from "./useSlideVerify";

/** Asks the user to solve a puzzle. It is mounted only while it is open, so closing it ends its requests. */
export function SlideVerifyModal({ onClose, ...question }: SlideVerifyProps & { onClose: () => void }) {
  const { t } = useTranslation();
  const puzzle = useSlideVerify(question);
  return (
    <DialogCard
      isOpen
      title={t("auth.slideVerify.modalTitle")}
      hasCross
      width={560}
      closesBeside={false}
      onClose={onClose}
    >
      <SlideVerify key={puzzle.challenge?.challengeId} {...puzzle} />
    </DialogCard>
  );
}
