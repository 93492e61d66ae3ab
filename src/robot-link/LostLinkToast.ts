import { v4 as newId } from "uuid";

import { errorToasts } from "@/core/overlays/errorToasts";

/** A warning while a link is lost. If the user closes it, it stays closed until the link has been back. */
export class LostLinkToast {
  /** Only the app's main link shows warnings, and not on every screen. */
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

  /** Ends the warning. The next loss shows it again. */
  close() {
    errorToasts.close(this.id);
    this.isClosedByHand = false;
  }
}
