import { useQuery } from "@tanstack/react-query";
import { useLocalSearchParams } from "expo-router";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { queryClient } from "@/core/http/queryClient";
import { resolveRobotTypeFromAccid } from "@/core/robotTypes";
import { BackButton } from "@/core/views/controls/BackButton";
import { Screen } from "@/core/views/Screen";
import { LoadingState } from "@/core/views/waiting/LoadingState";
import { useRobotStore } from "@/robot-link";
import { useLocaleStore, useTranslation } from "@/texts";

import { HasArticleLayout } from "./article/HasArticleLayout";
import { PlainPage } from "./article/PlainPage";
import { fetchTutorialInfo, resolveTutorialLanguage } from "./tutorialApi";
import { layoutOf } from "./tutorialLayout";
import { getTutorialDisplayTitle } from "./TutorialRecord";
import { CourseTutorialVideoBlock } from "./video/CourseTutorialVideoBlock";

type Param = string | string[] | undefined;
const firstOf = (param: Param) => (Array.isArray(param) ? param[0] : param)?.trim() ?? "";

export function CourseTutorialDetailScreen() {
  const { t } = useTranslation();
  const params = useLocalSearchParams() as { tutorialName?: Param; robotType?: Param };
  const ownType = useRobotStore(({ robot }) => resolveRobotTypeFromAccid(robot.accid));
  const tutorialName = firstOf(params.tutorialName);
  const robotType = firstOf(params.robotType) || ownType;
  const lang = resolveTutorialLanguage(useLocaleStore(({ locale }) => locale));
  const queryKey = ["tutorial-info", robotType, tutorialName, lang];
  const read = (signal?: AbortSignal) => fetchTutorialInfo({ robotType, tutorialName, lang, signal });
  const { data, isPending, isError } = useQuery({
    queryKey,
    queryFn: ({ signal }) => read(signal),
    enabled: tutorialName !== "",
  });
  /** Requests a new address for the video. If this fails, the player stays, so that the user can press play again. */
  const renewAddress = () =>
    void read().then(
      (info) => queryClient.setQueryData(queryKey, info),
      () => {},
    );

  if (!tutorialName) return <Notice text={t("course.missingTutorialParam")} />;
  if (isPending) return <Notice />;
  if (isError || !data.detail) return <Notice text={t("course.loadFailed")} />;

  const { detail, active_version } = data;
  const title = getTutorialDisplayTitle(detail) || tutorialName;
  const layout = layoutOf(detail);
  // If an unchanged tutorial is loaded again, the page keeps its pictures. A changed tutorial gets a new page.
  const key = [...queryKey, detail.updated_at].join();
  if (layout.kind === "article") return <HasArticleLayout key={key} detail={detail} title={title} />;
  if (layout.kind === "plain") return <PlainPage key={key} detail={detail} title={title} version={active_version} />;
  return (
    <Screen>
      <CourseTutorialVideoBlock
        key={queryKey.join()}
        address={layout.address}
        onRefused={renewAddress}
        posterUrl={detail.cover_url}
        title={title}
      />
    </Screen>
  );
}

/** Shown instead of the tutorial while it is loading, or if it is missing. */
function Notice({ text }: { text?: string }) {
  const styles = useStyles();
  return (
    <Screen isInset>
      {/* Rendered before the back button, which would otherwise be covered. */}
      {!text && <LoadingState style={styles.loading} title="" />}
      <View style={styles.row}>
        <BackButton text="" />
        {!!text && <Text style={styles.text}>{text}</Text>}
      </View>
    </Screen>
  );
}

const useStyles = designStyles({
  row: { ...inRow, position: "absolute", left: 24, top: 32, gap: 8 },
  text: { fontSize: 20, lineHeight: 28, color: colors.muted },
  loading: { flex: 1 },
});
