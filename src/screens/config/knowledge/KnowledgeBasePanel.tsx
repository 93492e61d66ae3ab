import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { useRobotStore } from "@/robot-link";
import { useTranslation } from "@/texts";

import { DocumentCard } from "./documents/DocumentCard";
import { GroupBar } from "./groups/GroupBar";
import { useKnowledge } from "./useKnowledge";

/** The documents that the robot uses to answer questions. */
export function KnowledgeBasePanel() {
  const styles = useStyles();
  const { t } = useTranslation();
  const robot = useRobotStore(({ robot }) => robot.accid);
  const knowledge = useKnowledge(robot);
  return (
    <>
      <View style={styles.heading}>
        <Text style={styles.title}>{t("config.knowledge.title")}</Text>
        <Text style={styles.description}>{t("config.knowledge.description")}</Text>
      </View>
      <GroupBar robot={robot} groups={knowledge.groups} onDeleted={knowledge.rereadSelection} />
      <DocumentCard robot={robot} knowledge={knowledge} />
    </>
  );
}

const useStyles = designStyles({
  heading: { ...inRow, height: 48, gap: 24 },
  title: { fontSize: 22, lineHeight: 32, fontWeight: "600", color: colors.text },
  description: { flex: 1, fontSize: 16, lineHeight: 22, color: colors.body },
});
