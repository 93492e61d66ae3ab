import { LinearGradient } from "expo-linear-gradient";
import { Image, StyleSheet, Text, View } from "react-native";

import performance from "@/assets/content/performance.webp";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { useTranslation } from "@/texts";

import { isMaterial } from "../model/workflow";
import { Halo } from "./Halo";
import { iconOf } from "./nodeIcons";
import { detailOf, titleOf } from "./nodeTexts";

type WorkflowNodeProps = {
  /** "trigger", also for the head of a branch, or the type of an action. */
  type: string;
  /** As they are kept: the card translates them. */
  title: string;
  details: string[];
  /** Of the tile; a card without a colour has none. */
  iconBg?: string;
  /** The robot is at it. */
  isActive?: boolean;
};

/** A step of a smart task, or what sets it off. */
export function WorkflowNode({ type, title, details, iconBg, isActive = false }: WorkflowNodeProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const isHead = type === "trigger" && !iconBg;
  return (
    <View>
      {isActive && <Halo />}
      <View style={[styles.card, isHead && styles.head, isActive && styles.active]}>
        <LinearGradient style={styles.sheen} colors={["#FFFFFF0F", "#FFFFFF00"]} />
        {isActive && (
          <LinearGradient
            style={styles.sheen}
            colors={[`${colors.go}2E`, `${colors.go}00`]}
            start={[0, 0.5]}
            end={[1, 0.5]}
          />
        )}
        {isMaterial(type) ? (
          <Image style={styles.tile} source={performance} />
        ) : (
          !!iconBg && (
            <View style={[styles.tile, { backgroundColor: iconBg }]}>
              <LinearGradient style={StyleSheet.absoluteFill} colors={["#00000000", "#00000052"]} />
              <Icon of={iconOf(type, title)} size={40} />
            </View>
          )
        )}
        <View style={styles.texts}>
          <Text style={styles.title} numberOfLines={1}>
            {titleOf(t, type, title)}
          </Text>
          {details.length > 0 && (
            <View style={[styles.details, isHead && styles.wrapped]}>
              {details.map((detail, i) => (
                <Text
                  key={i}
                  // A work's name gets shorter, its length stays whole.
                  style={[styles.detail, isActive && styles.clearer, i === 0 && !isHead && styles.shrinking]}
                  numberOfLines={1}
                >
                  {detailOf(t, detail)}
                </Text>
              ))}
            </View>
          )}
        </View>
      </View>
    </View>
  );
}

const useStyles = designStyles({
  card: {
    flexDirection: "row",
    alignItems: "center",
    gap: 16,
    paddingVertical: 15,
    paddingHorizontal: 23,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.edge,
    backgroundColor: colors.well,
  },
  head: { maxWidth: 380, borderColor: `${colors.event}8C` },
  // The wider border takes its place from within: nothing moves.
  active: { borderWidth: 2, paddingVertical: 14, paddingHorizontal: 22, borderColor: colors.go },
  sheen: { ...StyleSheet.absoluteFill, borderRadius: 11 },
  tile: { square: 66, alignItems: "center", justifyContent: "center", borderRadius: 12, overflow: "hidden" },
  texts: { flexShrink: 1, gap: 8 },
  title: { fontSize: 22, lineHeight: 30, fontWeight: "500", color: colors.text },
  details: { flexDirection: "row", gap: 16 },
  wrapped: { flexWrap: "wrap", rowGap: 2 },
  detail: { flexShrink: 0, fontSize: 14, lineHeight: 22, color: colors.muted },
  shrinking: { flexShrink: 1 },
  clearer: { color: colors.body },
});
