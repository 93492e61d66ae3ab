import type { ReactNode } from "react";
import { create } from "zustand";

const TIP_MS = 3_000;

type BottomMessages = {
  tips: { id: number; title: string }[];
  /** By the id of the component that shows them. */
  prompts: Record<string, ReactNode>;
};

export const useBottomMessages = create<BottomMessages>(() => ({ tips: [], prompts: {} }));

let count = 0;

/**
 * Shows a short tip above the lower edge. Tips that follow each other quickly are listed together. With `isAlone`, this
 * one replaces them.
 */
export function showTip(title: string, { isAlone = false } = {}) {
  const tip = { id: ++count, title };
  useBottomMessages.setState(({ tips }) => ({ tips: isAlone ? [tip] : [...tips, tip] }));
  setTimeout(() => useBottomMessages.setState(({ tips }) => ({ tips: tips.filter((other) => other !== tip) })), TIP_MS);
}
