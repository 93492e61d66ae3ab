import { create } from "zustand";

import type { TextKey } from "@/texts";

type ErrorToastIcon = "batteryRed" | "batteryYellow" | "location" | "wifi";
type ErrorToast = {
  id: string;
  /**
   * A key, not a text: the language may change while the warning is visible. {{robot}} in the text becomes "Zefra" or
   * "Pemko".
   */
  title?: TextKey;
  iconColor?: ErrorToastIcon;
  /** For a warning during a tour: it covers neither the button at the right edge nor the progress above the map. */
  isOverMap?: boolean;
  /** Called when the close button is pressed. The caller closes the warning. */
  onClose?: () => void;
};

export const useErrorToasts = create<{ toasts: ErrorToast[] }>(() => ({ toasts: [] }));

/** Warnings at the top right that stay until they are closed. For short notices, use `toastApi`. */
export const errorToasts = {
  show: (toast: ErrorToast) =>
    useErrorToasts.setState(({ toasts }) => ({ toasts: [...without(toasts, toast.id), toast] })),
  close: (id: string) => useErrorToasts.setState(({ toasts }) => ({ toasts: without(toasts, id) })),
};

const without = (toasts: ErrorToast[], id: string) => toasts.filter((toast) => toast.id !== id);
