import { useState } from "react";
import { FlatList, View } from "react-native";

import { designStyles } from "@/core/design/designStyles";
import { resolveRobotTypeFromAccid } from "@/core/robotTypes";
import { BackButton } from "@/core/views/controls/BackButton";
import { Pill } from "@/core/views/controls/Pill";
import { Screen } from "@/core/views/Screen";
import { EmptyState } from "@/core/views/waiting/EmptyState";
import { LoadingState } from "@/core/views/waiting/LoadingState";
import { useRobotStore } from "@/robot-link";
import { useTranslation } from "@/texts";

import { ContentCard } from "./cards/ContentCard";
import { CardDialogs, type Opened } from "./dialogs/CardDialogs";
import { LibraryTabs } from "./LibraryTabs";
import { editRow, type Row, runRow } from "./lists/rows";
import { useLibraries } from "./lists/useLibraries";
import { Tools } from "./tools/Tools";

/** Where users find the tools to make something for the robot, and what they have made. */
export function CreateIndexPage() {
  const styles = useStyles();
  const { t } = useTranslation();
  const libraries = useLibraries();
  const { shown } = libraries;
  const accid = useRobotStore(({ robot }) => robot.accid);
  const [opened, setOpened] = useState<Opened>();
  /** Tasks are one robot's own, works are there for all of its type. */
  const ownerOf = ({ kind }: Row) => (kind === "task" ? accid : resolveRobotTypeFromAccid(accid));
  // What was asked about one robot's works must not be done to another's.
  if (opened && opened.owner !== ownerOf(opened.row)) setOpened(undefined);

  const openMenu = (row: Row, button: View | null) =>
    button?.measureInWindow((x, y, width, height) =>
      setOpened({ about: "menu", row, owner: ownerOf(row), button: { x, y, width, height } }),
    );
  return (
    <Screen>
      <FlatList
        numColumns={3}
        columnWrapperStyle={styles.line}
        contentContainerStyle={styles.page}
        showsVerticalScrollIndicator={false}
        // In lines of cards; drawn ahead are as many screens as lie in sight.
        initialNumToRender={2}
        maxToRenderPerBatch={2}
        windowSize={5}
        data={shown.rows}
        keyExtractor={({ key }) => key}
        renderItem={({ item: row, index }) => (
          <ContentCard
            row={row}
            place={index + 1}
            isMenuOpen={opened?.about === "menu" && opened.row.key === row.key}
            onPress={row.name && (row.kind === "task" || row.kind === "choreography") ? () => editRow(row) : undefined}
            onPreview={() => setOpened({ about: "preview", row, owner: ownerOf(row) })}
            onExecute={() => runRow(row)}
            onMenu={(button) => openMenu(row, button)}
          />
        )}
        ListHeaderComponent={
          <>
            <View style={styles.back}>
              <BackButton text={t("creation.title")} />
            </View>
            <Tools />
            <LibraryTabs {...libraries.tabs} />
          </>
        }
        ListHeaderComponentStyle={styles.head}
        ListEmptyComponent={
          shown.isLoading ? (
            <LoadingState style={styles.place} />
          ) : (
            <EmptyState style={styles.place} title={t(shown.hasFailed ? shown.failure : "creation.emptyWorks")}>
              {shown.hasFailed && <Pill style={styles.retry} label={t("common.retry")} onPress={shown.reload} />}
            </EmptyState>
          )
        }
      />
      <CardDialogs opened={opened} setOpened={setOpened} libraries={libraries} />
    </Screen>
  );
}

const useStyles = designStyles({
  page: { paddingBottom: 8 },
  head: { alignItems: "flex-start", gap: 16, paddingTop: 32, paddingHorizontal: 24, marginBottom: 16 },
  back: { marginBottom: 8 },
  line: { gap: 16, paddingHorizontal: 24, marginBottom: 16 },
  place: { minHeight: 344, backgroundColor: "transparent" },
  retry: { marginTop: 16 },
});
