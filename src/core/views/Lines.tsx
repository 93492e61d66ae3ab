import { type StyleProp, Text, type TextStyle, View } from "react-native";

import { designStyles } from "@/core/design/designStyles";

/** The bullet, number or letter at the start of a line: "• ", "· ", ". ", "2. " or "a) ". */
const MARK = /^(?:[•·.]|\d+[.、]|[a-z]\))\s*/;
/** The texts have three kinds of bullets. All are shown as "•". */
const BULLET = /^[•·.]/;
/** Joins lines that were wrapped and indented by hand: with a space, but without one between Chinese characters. */
const joinWrappedLines = (text: string) =>
  text.replace(/([⺀-￿]?)\n {2,}(?=([⺀-￿]?))/g, (_, a, b) => (a && b ? a : `${a} `));

/** A text of several lines. Wrapped lines are indented behind a bullet or a number. */
export function Lines({ style, children }: { style: StyleProp<TextStyle>; children: string }) {
  const styles = useStyles();
  return (
    <View>
      {joinWrappedLines(children)
        .split("\n")
        .map((line, i) => {
          const [mark = ""] = MARK.exec(line) ?? [];
          return (
            <View key={i} style={[styles.line, mark.endsWith("、") && styles.close]}>
              {!!mark && <Text style={[style, styles.mark]}>{mark.trim().replace(BULLET, "•")}</Text>}
              <Text style={[style, styles.words]}>{line.slice(mark.length)}</Text>
            </View>
          );
        })}
    </View>
  );
}

const useStyles = designStyles({
  line: { flexDirection: "row", gap: 8 },
  // The Chinese mark after a number, "、", already includes a space.
  close: { gap: 0 },
  mark: { fontVariant: ["tabular-nums"] },
  words: { flexShrink: 1 },
});
