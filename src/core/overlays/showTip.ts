import type { ReactNode } from "react";
import { create } from "zustand";

const TIP_MS = 3_000;

type BottomMessages = {
  tips: { id: number; title: string }[];
  /** The key is the id of the component that shows the prompt. */
  prompts: Record<string, ReactNode>;
};

export const useBottomMessages = create<BottomMessages>(() => ({ tips: [], prompts: {} }));

let count = 0;

/**
 * Shows a short tip near the lower edge. Tips that follow each other quickly are listed together. With `isAlone`, the
 * new tip replaces the others.
 */
export function showTip(title: string, { isAlone = false } = {}) {
  const tip = { id: ++count, title };
  useBottomMessages.setState(({ tips }) => ({ tips: isAlone ? [tip] : [...tips, tip] }));
  setTimeout(() => useBottomMessages.setState(({ tips }) => ({ tips: tips.filter((other) => other !== tip) })), TIP_MS);
}
