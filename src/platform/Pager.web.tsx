import { type ComponentProps, useLayoutEffect, useRef } from "react";

import type { Pager as Android } from "./Pager";

/** In pixels. A shorter movement of the mouse is a click. */
const SLACK = 8;

/** Browsers can swipe pages with a finger. This component adds dragging with the mouse. */
export function Pager({ initialPage, onPage, width, children }: ComponentProps<typeof Android>) {
  const place = useRef<HTMLDivElement>(null);
  const drag = useRef<{ x: number; from: number; hasMoved: boolean }>(undefined);
  const page = useRef(initialPage);
  useLayoutEffect(
    () => void place.current?.scrollTo({ left: page.current * width, behavior: "instant" }),
    [width, children.length],
  );

  function move(list: HTMLDivElement, x: number, pointer: number) {
    const way = drag.current ? drag.current.x - x : 0;
    if (!drag.current || (Math.abs(way) < SLACK && !drag.current.hasMoved)) return;
    drag.current.hasMoved = true;
    // With the pointer captured, releasing the mouse button does not click anything in the page.
    list.setPointerCapture(pointer);
    list.style.scrollSnapType = "none";
    list.scrollLeft = drag.current.from + way;
  }
  function end(list: HTMLDivElement) {
    const { from = 0, hasMoved = false } = drag.current ?? {};
    drag.current = undefined;
    if (!hasMoved) return;
    const way = list.scrollLeft - from;
    const next = Math.round(from / width) + (Math.abs(way) > width / 8 ? Math.sign(way) : 0);
    list.addEventListener("scrollend", () => (list.style.scrollSnapType = "x mandatory"), { once: true });
    list.scrollTo({ left: next * width, behavior: "smooth" });
  }

  return (
    <div
      ref={place}
      style={{
        display: "flex",
        height: "100%",
        overflowX: "auto",
        overflowY: "hidden",
        overscrollBehavior: "contain",
        scrollbarWidth: "none",
        scrollSnapType: "x mandatory",
      }}
      onScroll={({ currentTarget: { scrollLeft, clientWidth } }) => {
        const reached = scrollLeft / clientWidth;
        // Scroll events between two pages do not count. The final event of a swipe always reports a whole page.
        if (clientWidth === 0 || Math.abs(reached - Math.round(reached)) >= 0.01) return;
        page.current = Math.round(reached);
        onPage(page.current);
      }}
      onPointerDown={({ pointerType, clientX, currentTarget }) => {
        if (pointerType === "mouse") drag.current = { x: clientX, from: currentTarget.scrollLeft, hasMoved: false };
      }}
      onPointerMove={({ buttons, clientX, pointerId, currentTarget }) =>
        buttons === 1 && move(currentTarget, clientX, pointerId)
      }
      onPointerUp={({ currentTarget }) => end(currentTarget)}
    >
      {children.map((child, i) => (
        <div
          key={i}
          style={{
            display: "flex",
            flex: `0 0 ${width}px`,
            height: "100%",
            scrollSnapAlign: "start",
            // However fast a swipe is, it turns one page.
            scrollSnapStop: "always",
          }}
        >
          {child}
        </div>
      ))}
    </div>
  );
}
