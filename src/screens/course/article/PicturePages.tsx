import { type ReactNode, useState } from "react";
import { type StyleProp, Text, View, type ViewStyle } from "react-native";

import { designStyles } from "@/core/design/designStyles";
import { Pager } from "@/platform/Pager";

type PicturePagesProps = {
  urls: string[];
  width: number;
  initialIndex?: number;
  counterStyle: StyleProp<ViewStyle>;
  renderPicture: (url: string, index: number) => ReactNode;
};

/** Shows one picture at a time, and its number. A swipe leads to the next one. */
export function PicturePages({ urls, width, initialIndex = 0, counterStyle, renderPicture }: PicturePagesProps) {
  const styles = useStyles();
  const [page, setPage] = useState(initialIndex);
  return (
    <>
      <Pager initialPage={initialIndex} onPage={setPage} width={width}>
        {urls.map((url, i) => (
          <View key={i} style={{ width, height: "100%" }}>
            {/* The other pictures are loaded when the user comes near them. */}
            {Math.abs(i - page) <= 1 && renderPicture(url, i)}
          </View>
        ))}
      </Pager>
      <View style={[styles.place, counterStyle]} pointerEvents="none">
        <Text style={styles.counter}>
          {page + 1}/{urls.length}
        </Text>
      </View>
    </>
  );
}

const useStyles = designStyles({
  place: { position: "absolute", left: 0, right: 0, alignItems: "center" },
  counter: {
    paddingHorizontal: 16,
    paddingVertical: 6,
    borderRadius: 18,
    backgroundColor: "#00000099",
    fontSize: 16,
    lineHeight: 24,
    fontWeight: "500",
    fontVariant: ["tabular-nums"],
    color: "#FFFFFF",
    overflow: "hidden",
  },
});
