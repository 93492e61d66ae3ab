import type { ReactNode } from "react";
import { create } from "zustand";

const TIP_MS = 3_000;

type LowerEdge = {
  tips: { id: number; title: string }[];
  /** By the id of whoever shows them. */
  prompts: Record<string, ReactNode>;
};

export const useLowerEdge = create<LowerEdge>(() => ({ tips: [], prompts: {} }));

let count = 0;

/** A short tip above the lower edge. Those that follow each other quickly stand together, unless this one is alone. */
export function showTip(title: string, { isAlone = false } = {}) {
  const tip = { id: ++count, title };
  useLowerEdge.setState(({ tips }) => ({ tips: isAlone ? [tip] : [...tips, tip] }));
  setTimeout(() => useLowerEdge.setState(({ tips }) => ({ tips: tips.filter((other) => other !== tip) })), TIP_MS);
}
