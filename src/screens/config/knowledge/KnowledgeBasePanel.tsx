import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useRobotStore } from "@/robot-link";
import { useTranslation } from "@/texts";

import { DocumentCard } from "./documents/DocumentCard";
import { GroupBar } from "./groups/GroupBar";
import { GroupDialogs } from "./groups/GroupDialogs";
import { useGroupDialogs } from "./groups/useGroupDialogs";
import { useKnowledge } from "./useKnowledge";

/** The documents from which the robot's voice answers. */
export function KnowledgeBasePanel() {
  // What is known of one robot is never shown, or written, for another.
  const accid = useRobotStore(({ robot }) => robot.accid);
  return <RobotKnowledge key={accid} robot={accid} />;
}

function RobotKnowledge({ robot }: { robot: string }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const knowledge = useKnowledge(robot);
  const { groups } = knowledge;
  const dialogs = useGroupDialogs(robot, groups, knowledge.rereadSelection);
  return (
    <>
      <View style={styles.heading}>
        <Text style={styles.title}>{t("config.knowledge.title")}</Text>
        <Text style={styles.description}>{t("config.knowledge.description")}</Text>
      </View>
      <GroupBar groups={groups} canCreate={!!robot} onCreate={dialogs.startCreating} onManage={dialogs.showList} />
      <DocumentCard robot={robot} knowledge={knowledge} />
      <GroupDialogs dialogs={dialogs} groups={groups.all} />
    </>
  );
}

const useStyles = designStyles({
  heading: { height: 48, flexDirection: "row", alignItems: "center", gap: 24 },
  title: { fontSize: 22, lineHeight: 32, fontWeight: "600", color: colors.text },
  description: { flex: 1, fontSize: 16, lineHeight: 22, color: colors.body },
});
