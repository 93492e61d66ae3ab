import { type ReactNode, useRef } from "react";
import { ScrollView } from "react-native";

type PagerProps = {
  /** The page that shows. */
  page: number;
  /** A swipe has come to rest on another one. */
  onPage: (page: number) => void;
  /** Of each page, and of the place that they fill. */
  width: number;
  children: ReactNode[];
};

/** Pages side by side; a swipe leads from one to the next. */
export function Pager({ page, onPage, width, children }: PagerProps) {
  const list = useRef<ScrollView>(null);
  return (
    <ScrollView
      ref={list}
      horizontal
      pagingEnabled
      showsHorizontalScrollIndicator={false}
      // Pages that are not laid out yet cannot be scrolled to.
      onContentSizeChange={() => list.current?.scrollTo({ x: page * width, animated: false })}
      onMomentumScrollEnd={({ nativeEvent: { contentOffset, layoutMeasurement } }) => {
        const last = children.length - 1;
        const reached = Math.round(contentOffset.x / layoutMeasurement.width);
        if (layoutMeasurement.width > 0) onPage(Math.min(Math.max(reached, 0), last));
      }}
    >
      {children}
    </ScrollView>
  );
}
