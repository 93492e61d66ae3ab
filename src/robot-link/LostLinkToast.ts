import { v4 as newId } from "uuid";

import type { errorToasts } from "@/core/overlays/errorToasts";

export type ToastController = typeof errorToasts;

/** Shows a warning while the link is lost. If the user closes it, it stays closed until the link has been back. */
export class LostLinkToast {
  /** Without a controller, nothing is shown. */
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

  /** Ends the warning. The next loss shows a new one. */
  close() {
    this.remove?.();
    this.isClosedByHand = false;
  }
}
