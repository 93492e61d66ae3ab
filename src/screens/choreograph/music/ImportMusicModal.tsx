import FolderOpen from "lucide-react-native/icons/folder-open";
import { useState } from "react";
import { ActivityIndicator, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, designStyles, inRow } from "@/core/design/designStyles";
import { DialogCard } from "@/core/overlays/DialogCard";
import { DialogFooter } from "@/core/overlays/DialogFooter";
import { LinkButton } from "@/core/views/controls/LinkButton";
import { SearchBox } from "@/core/views/controls/SearchBox";
import { FadedRows } from "@/core/views/FadedRows";
import { LoadingState } from "@/core/views/waiting/LoadingState";
import { openAppSettings } from "@/platform/openAppSettings";
import type { PickedFile } from "@/platform/pickFiles";
import { useTranslation } from "@/texts";

import { PhoneSongRow } from "./PhoneSongRow";
import { usePhoneAudio } from "./usePhoneAudio";

type ImportMusicModalProps = {
  visible: boolean;
  onClose: () => void;
  onConfirm: (picked: PickedFile[]) => void;
  onPickFromFileSystem: () => void;
};

/** Lets the user choose songs from this device. Each time the dialog opens, the search and the selection are empty. */
export function ImportMusicModal({ visible, ...props }: ImportMusicModalProps) {
  const { t } = useTranslation();
  return (
    <DialogCard
      isOpen={visible}
      width={560}
      title={t("choreograph.importMusic.title")}
      hasCross
      onClose={props.onClose}
    >
      <SongChoice {...props} />
    </DialogCard>
  );
}

function SongChoice({ onClose, onConfirm, onPickFromFileSystem }: Omit<ImportMusicModalProps, "visible">) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { songs, hasMore, problem, isLoading, retry, loadMore } = usePhoneAudio();
  const [search, setSearch] = useState("");
  const [chosen, setChosen] = useState<string[]>([]);
  const wanted = search.trim().toLowerCase();
  const shown = wanted ? songs.filter(({ name }) => name.toLowerCase().includes(wanted)) : songs;
  const picked = songs.filter(({ id }) => chosen.includes(id));
  const cancel = { label: t("common.cancel"), onPress: onClose };

  if (problem) {
    const isRefused = problem === "permission";
    return (
      <>
        <View style={styles.problem}>
          <Text style={styles.hint}>
            {t(isRefused ? "choreograph.importMusic.permissionDenied" : "choreograph.importMusic.loadError")}
          </Text>
          <LinkButton
            color={colors.warm}
            label={t(isRefused ? "choreograph.importMusic.openSettings" : "common.retry")}
            onPress={isRefused ? () => void openAppSettings() : retry}
          />
        </View>
        <DialogFooter buttons={[cancel]} />
      </>
    );
  }
  return (
    <>
      <View style={styles.bar}>
        <SearchBox
          isSmall
          style={styles.search}
          tint={colors.body}
          placeholder={t("common.searchPlaceholder")}
          value={search}
          onChangeText={setSearch}
        />
        <LinkButton
          style={styles.files}
          icon={FolderOpen}
          color={colors.warm}
          label={t("choreograph.importMusic.fromFileManager")}
          onPress={onPickFromFileSystem}
        />
      </View>
      {isLoading && songs.length === 0 ? (
        <LoadingState style={styles.list} title={t("common.loading")} color={colors.body} />
      ) : (
        <FadedRows
          style={styles.list}
          background={colors.dialogFoot}
          contentContainerStyle={styles.rows}
          keyboardShouldPersistTaps="handled"
          data={shown}
          keyExtractor={({ id }) => id}
          onEndReachedThreshold={0.3}
          onEndReached={() => !wanted && loadMore()}
          renderItem={({ item }) => (
            <PhoneSongRow
              song={item}
              isChosen={chosen.includes(item.id)}
              onPress={() =>
                setChosen((ids) => (ids.includes(item.id) ? ids.filter((id) => id !== item.id) : [...ids, item.id]))
              }
            />
          )}
          ListEmptyComponent={
            <Text style={[styles.hint, styles.empty]}>
              {t(wanted ? "choreograph.importMusic.emptyFiltered" : "choreograph.importMusic.empty")}
            </Text>
          }
          ListFooterComponent={
            hasMore && !wanted && songs.length > 0 ? (
              <View style={styles.more}>
                {isLoading ? (
                  <ActivityIndicator size="small" color={colors.warm} />
                ) : (
                  <LinkButton color={colors.warm} label={t("choreograph.importMusic.loadMore")} onPress={loadMore} />
                )}
              </View>
            ) : null
          }
        />
      )}
      <DialogFooter
        buttons={[
          cancel,
          {
            label: t("choreograph.importMusic.confirm"),
            isMain: true,
            disabled: picked.length === 0,
            onPress: () => {
              onConfirm(picked);
              onClose();
            },
          },
        ]}
      />
    </>
  );
}

const useStyles = designStyles({
  bar: { ...inRow, height: 52, marginTop: 8, marginHorizontal: 36, borderRadius: 12, backgroundColor: colors.raised },
  search: { flex: 1, height: 52, borderWidth: 0, backgroundColor: "transparent" },
  files: { paddingHorizontal: 20, borderLeftWidth: 1, borderColor: colors.pressed },
  problem: { ...centered, height: 496, gap: 24, paddingHorizontal: 48 },
  hint: { fontSize: 20, lineHeight: 28, textAlign: "center", color: colors.body },
  list: { height: 420, flexShrink: 1, marginTop: 16, paddingHorizontal: 36 },
  rows: { gap: 8 },
  empty: { marginTop: 160 },
  more: { ...centered, height: 48 },
});
