import { router } from "expo-router";
import Clapperboard from "lucide-react-native/icons/clapperboard";
import Hand from "lucide-react-native/icons/hand";
import LayoutGrid from "lucide-react-native/icons/layout-grid";
import Video from "lucide-react-native/icons/video";
import Workflow from "lucide-react-native/icons/workflow";
import { View } from "react-native";

import automations from "@/assets/creation/automations.webp";
import builderPemko from "@/assets/creation/dance-builder-pemko.webp";
import builderZefra from "@/assets/creation/dance-builder-zefra.webp";
import blue from "@/assets/creation/entry-blue-light.webp";
import purple from "@/assets/creation/entry-purple-light.webp";
import moreFeatures from "@/assets/creation/more-features.webp";
import { designStyles } from "@/core/design/designStyles";
import { toastApi } from "@/core/overlays/toastApi";
import { useProductLine } from "@/core/robotTypes";
import { useRobotAbilities, useRobotStore } from "@/robot-link";
import { useTranslation } from "@/texts";

import { GradientCard } from "./GradientCard";

const builder = { zefra: builderZefra, pemko: builderPemko };

/** The cards of all tools that the robot supports. */
export function ToolCards() {
  const styles = useStyles();
  const { t } = useTranslation();
  const line = useProductLine(useRobotStore(({ robot }) => robot.accid));
  const { hasSmartTasks, learnsMotions } = useRobotAbilities();
  const tellComingSoon = () => toastApi.info(t("common.comingSoon"));
  return (
    <>
      <View style={styles.line}>
        <GradientCard
          bgImage={{ picture: builder[line], light: blue }}
          icon={Clapperboard}
          label={t("common.rooms.choreography")}
          onPress={() => router.push("/(creation)/choreograph")}
        />
        {hasSmartTasks ? (
          <GradientCard
            bgImage={{ picture: automations, light: purple }}
            icon={Workflow}
            label={t("common.rooms.smartTask")}
            onPress={() => router.push("/(creation)/SmartTask")}
          />
        ) : (
          <GradientCard
            bgImage={{ picture: moreFeatures, light: purple }}
            icon={LayoutGrid}
            label={t("creation.moreFeatures")}
            onPress={tellComingSoon}
          />
        )}
      </View>
      {learnsMotions && (
        <View style={styles.line}>
          <GradientCard
            icon={Video}
            label={t("common.rooms.videoImitation")}
            onPress={() => router.push("/(creation)/imitate")}
          />
          <GradientCard
            icon={Hand}
            label={t("common.rooms.manualTeach")}
            onPress={() => router.push("/(creation)/ManualTeach")}
          />
          <GradientCard icon={LayoutGrid} label={t("creation.moreFeatures")} isMuted onPress={tellComingSoon} />
        </View>
      )}
    </>
  );
}

const useStyles = designStyles({ line: { width: 1232, flexDirection: "row", gap: 16 } });
