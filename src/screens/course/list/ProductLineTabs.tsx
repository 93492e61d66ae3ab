import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { PRODUCT_LINES, type ProductLine, productLines } from "@/core/robotTypes";
import { Touchable } from "@/core/views/Touchable";

type ProductLineTabsProps = { value: ProductLine; onChange: (line: ProductLine) => void };

export function ProductLineTabs({ value, onChange }: ProductLineTabsProps) {
  const styles = useStyles();
  return (
    <View style={styles.row} role="tablist">
      {PRODUCT_LINES.map((line) => {
        const isChosen = line === value;
        return (
          <Touchable key={line} role="tab" aria-selected={isChosen} hitSlop={12} onPress={() => onChange(line)}>
            <Text style={[styles.label, isChosen && styles.chosen]}>{productLines[line].name}</Text>
            {isChosen && <View style={styles.underline} />}
          </Touchable>
        );
      })}
    </View>
  );
}

const useStyles = designStyles({
  row: { flexDirection: "row", gap: 42, paddingTop: 10 },
  label: { fontSize: 20, lineHeight: 28, color: colors.muted },
  chosen: { fontWeight: "500", color: colors.text },
  underline: { height: 2, marginTop: 14, borderRadius: 1, backgroundColor: colors.underline },
});
