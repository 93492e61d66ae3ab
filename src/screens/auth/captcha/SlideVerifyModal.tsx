import { DialogCard } from "@/core/overlays/DialogCard";
import { useTranslation } from "@/texts";

import { SlideVerify } from "./SlideVerify";
import { type SlideVerifyProps, useSlideVerify } from "./useSlideVerify";

/** Asks for a solved puzzle. It is there only while it is open: what is still under way ends with it. */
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
