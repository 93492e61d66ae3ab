import { type StyleProp, Text, type TextStyle, View } from "react-native";

import { designStyles } from "@/core/design/designStyles";

/** "• ", "· ", ". " or "2. " */
const MARK = /^(?:[•·.]|\d+[.、])\s*/;
/** Some texts break a line by themselves, and indent what follows. */
const goOn = (text: string) => text.replace(/([⺀-￿]?)\n {2,}(?=([⺀-￿]?))/g, (_, a, b) => (a && b ? a : `${a} `));

/** A text of several lines. What goes on behind a mark or a number stays clear of it. */
export function Lines({ style, children }: { style: StyleProp<TextStyle>; children: string }) {
  const styles = useStyles();
  return (
    <View>
      {goOn(children)
        .split("\n")
        .map((line, i) => {
          const [mark = ""] = MARK.exec(line) ?? [];
          return (
            <View key={i} style={[styles.line, mark.endsWith("、") && styles.close]}>
              {!!mark && <Text style={[style, styles.mark]}>{mark.trim()}</Text>}
              <Text style={[style, styles.words]}>{line.slice(mark.length)}</Text>
            </View>
          );
        })}
    </View>
  );
}

const useStyles = designStyles({
  line: { flexDirection: "row", gap: 8 },
  // This mark brings its own space.
  close: { gap: 0 },
  mark: { fontVariant: ["tabular-nums"] },
  words: { flexShrink: 1 },
});
