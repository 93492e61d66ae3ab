import { v4 as newId } from "uuid";

import type { errorToasts } from "@/core/overlays/errorToasts";

export type ToastController = typeof errorToasts;

/** Says that the link is lost until it is back; whoever closes it by hand is not told again of the same trouble. */
export class LostLinkToast {
  /** Without one, nothing is shown. */
  controller?: ToastController;
  private isClosedByHand = false;
  private remove?: () => void;

  show() {
    const { controller } = this;
    if (!controller || this.isClosedByHand || this.remove) return;
    const id = newId();
    this.remove = () => {
      controller.close(id);
      this.remove = undefined;
    };
    const onClose = () => {
      this.remove?.();
      this.isClosedByHand = true;
    };
    controller.show({ id, title: "common.websocket.reconnecting", iconColor: "wifi", onClose });
  }

  /** The trouble is over. */
  close() {
    this.remove?.();
    this.isClosedByHand = false;
  }
}
