import { type ReactNode, useRef } from "react";
import { ScrollView } from "react-native";

type PagerProps = {
  initialPage: number;
  /** Called when a swipe has ended on another page. */
  onPage: (page: number) => void;
  /** The width of each page, and of the pager. */
  width: number;
  children: ReactNode[];
};

/** Pages side by side. Swiping shows the next one. */
export function Pager({ initialPage, onPage, width, children }: PagerProps) {
  const list = useRef<ScrollView>(null);
  const page = useRef(initialPage);
  return (
    <ScrollView
      ref={list}
      horizontal
      pagingEnabled
      showsHorizontalScrollIndicator={false}
      // The list can scroll to a page only after the page has its layout.
      onContentSizeChange={() => list.current?.scrollTo({ x: page.current * width, animated: false })}
      onMomentumScrollEnd={({ nativeEvent: { contentOffset, layoutMeasurement } }) => {
        const last = children.length - 1;
        const reached = Math.round(contentOffset.x / layoutMeasurement.width);
        if (layoutMeasurement.width === 0) return;
        page.current = Math.min(Math.max(reached, 0), last);
        onPage(page.current);
      }}
    >
      {children}
    </ScrollView>
  );
}
