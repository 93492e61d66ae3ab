import { create } from "zustand";

import type { TextKey } from "@/texts";

type ErrorToastIcon = "batteryRed" | "batteryYellow" | "location" | "warning" | "wifi";
type ErrorToast = {
  id: string;
  /** It may stay through a change of the language. */
  title?: TextKey;
  iconColor?: ErrorToastIcon;
  /** The screen has a button at its right edge, which stays in reach beside the warning. */
  isBesideButton?: boolean;
  /** The cross was pressed; it is for the caller to close the toast. */
  onClose?: () => void;
};

export const useErrorToasts = create<{ toasts: ErrorToast[] }>(() => ({ toasts: [] }));

/** Warnings at the top right that stay until they are closed, beside the short notices of `toastApi`. */
export const errorToasts = {
  show: (toast: ErrorToast) =>
    useErrorToasts.setState(({ toasts }) => ({ toasts: [...without(toasts, toast.id), toast] })),
  close: (id: string) => useErrorToasts.setState(({ toasts }) => ({ toasts: without(toasts, id) })),
};

const without = (toasts: ErrorToast[], id: string) => toasts.filter((toast) => toast.id !== id);
