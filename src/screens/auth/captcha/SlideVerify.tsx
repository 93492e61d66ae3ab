import TriangleAlert from "lucide-react-native/icons/triangle-alert";
import { ActivityIndicator, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { useTranslation } from "@/texts";

import { Puzzle } from "./Puzzle";
import { RefreshButton } from "./RefreshButton";
import { SlideBar } from "./SlideBar";
import { type SlideVerifyProps, useSlideVerify } from "./useSlideVerify";

/** The slider puzzle: a picture with a hole, and a piece to slide into it. */
export function SlideVerify(props: SlideVerifyProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { phase, challenge, duration, load, grab, answer } = useSlideVerify(props);
  const result = {
    passed: t("auth.slideVerify.verifySuccess", { duration }),
    refused: t("auth.slideVerify.verifyRequestFailed"),
  };
  return (
    <View style={styles.room}>
      {phase === "loading" || phase === "failed" || !challenge ? (
        <>
          <View style={styles.panel}>
            {phase === "failed" ? (
              <>
                <Icon of={TriangleAlert} size={40} color={colors.warm} />
                <Text style={styles.problem}>{t("auth.slideVerify.networkRequestFailed")}</Text>
                <RefreshButton onPress={load} />
              </>
            ) : (
              <ActivityIndicator size="large" color={colors.text} />
            )}
          </View>
          <SlideBar />
        </>
      ) : (
        <Puzzle
          pictures={challenge.payload}
          isLocked={phase !== "ready"}
          isSolved={phase === "passed"}
          result={phase === "passed" || phase === "refused" ? result[phase] : undefined}
          onRefresh={load}
          onGrab={grab}
          onDrop={answer}
        />
      )}
    </View>
  );
}

const useStyles = designStyles({
  room: { paddingHorizontal: 16, paddingBottom: 16 },
  panel: {
    height: 264,
    alignItems: "center",
    justifyContent: "center",
    gap: 12,
    borderRadius: 12,
    backgroundColor: colors.raised,
  },
  problem: { fontSize: 18, lineHeight: 26, color: colors.text },
});
