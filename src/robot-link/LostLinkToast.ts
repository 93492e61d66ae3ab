import { v4 as newId } from "uuid";

import { errorToasts } from "@/core/overlays/errorToasts";

/** The warning that a link is lost. If the user closes the warning, only the next loss shows it again. */
export class LostLinkToast {
  /** Every link is silent at first. Only the app's main link shows warnings, and only on some screens. */
  private isSilent = true;
  private id = newId();
  private isClosedByHand = false;

  setSilent(isSilent: boolean) {
    this.isSilent = isSilent;
    if (isSilent) errorToasts.close(this.id);
  }

  show() {
    if (this.isSilent || this.isClosedByHand) return;
    const onClose = () => {
      errorToasts.close(this.id);
      this.isClosedByHand = true;
    };
    errorToasts.show({ id: this.id, title: "common.websocket.reconnecting", iconColor: "wifi", onClose });
  }

  /** Called when the link is back, or when the app no longer tries to reconnect. */
  close() {
    errorToasts.close(this.id);
    this.isClosedByHand = false;
  }
}
