import { FlatList, View } from "react-native";

import { WorkPreviewDialog } from "@/content/preview/WorkPreviewDialog";
import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { BackButton } from "@/core/views/controls/BackButton";
import { Screen } from "@/core/views/Screen";
import { EmptyState } from "@/core/views/waiting/EmptyState";
import { LoadingState } from "@/core/views/waiting/LoadingState";
import { useTranslation } from "@/texts";

import { AskSettingDialog } from "./AskSettingDialog";
import { ContentCard } from "./cards/ContentCard";
import { LibraryTabs } from "./LibraryTabs";
import { useLibraries } from "./lists/useLibraries";
import { ToolCards } from "./tools/ToolCards";
import { useCardActions } from "./useCardActions";

/** The screen with the tools for creating something, and with everything that the user has created. */
export function CreateIndexPage() {
  const styles = useStyles();
  const { t } = useTranslation();
  const libraries = useLibraries();
  const { shown, works } = libraries;
  const { act, opened, confirmDialog, close, remove, isDeleting } = useCardActions(libraries);
  const { about, row } = opened ?? {};
  return (
    <Screen>
      <FlatList
        numColumns={3}
        columnWrapperStyle={styles.line}
        contentContainerStyle={styles.page}
        showsVerticalScrollIndicator={false}
        // `initialNumToRender` and `maxToRenderPerBatch` count lines of cards. `windowSize` counts screen heights.
        initialNumToRender={2}
        maxToRenderPerBatch={2}
        windowSize={5}
        data={shown.rows}
        keyExtractor={({ key }) => key}
        renderItem={({ item: row, index }) => (
          // Without this key, an open menu would go over to another row when the list is reloaded.
          <ContentCard key={row.key} row={row} place={index + 1} onAct={(action) => act(row, action)} />
        )}
        ListHeaderComponent={
          <>
            <View style={styles.back}>
              <BackButton text={t("common.rooms.creation")} />
            </View>
            <ToolCards />
            <LibraryTabs {...libraries.tabs} />
          </>
        }
        ListHeaderComponentStyle={styles.head}
        ListEmptyComponent={
          shown.isLoading ? (
            <LoadingState style={styles.place} />
          ) : (
            <EmptyState
              style={styles.place}
              title={t(shown.hasFailed ? shown.failure : "creation.emptyWorks")}
              onRetry={shown.hasFailed ? shown.reload : undefined}
            />
          )
        }
      />
      <WorkPreviewDialog
        // The address of a video expires. A reloaded list has a newer one.
        work={about === "preview" ? (works.rows.find(({ key }) => key === row?.key) ?? row)?.video : undefined}
        onClose={close}
        onRefused={() => void works.renew()}
      />
      <ConfirmDialog
        isOpen={about === "delete"}
        content={t(row?.kind === "task" ? "creation.deleteTaskConfirm" : "common.deleteWorkConfirm")}
        confirmLoading={isDeleting}
        onCancel={close}
        onConfirm={() => row && remove(row)}
      />
      {about === "ask" && row && <AskSettingDialog task={row.name} onClose={close} />}
      {confirmDialog}
    </Screen>
  );
}

const useStyles = designStyles({
  page: { paddingBottom: 8 },
  head: { alignItems: "flex-start", gap: 16, paddingTop: 32, paddingHorizontal: 24, marginBottom: 16 },
  back: { marginBottom: 8 },
  line: { gap: 16, paddingHorizontal: 24, marginBottom: 16 },
  place: { minHeight: 344, backgroundColor: "transparent" },
});
