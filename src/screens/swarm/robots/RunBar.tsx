import { LinearGradient } from "expo-linear-gradient";
import FolderSync from "lucide-react-native/icons/folder-sync";
import Info from "lucide-react-native/icons/info";
import Play from "lucide-react-native/icons/play";
import { useState } from "react";
import { StyleSheet, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { LinkButton } from "@/core/views/controls/LinkButton";
import { MainButton } from "@/core/views/controls/MainButton";
import { QuietButton } from "@/core/views/controls/QuietButton";
import { useTranslation } from "@/texts";

import { SwarmMaterialSyncHelpDialog } from "./SwarmMaterialSyncHelpDialog";

type RunBarProps = {
  /** Whether the files of the work must be copied to the robots before a run. */
  needsSync: boolean;
  isSyncing: boolean;
  disabled: boolean;
  onSync: () => void;
  onRun: () => void;
};

/** The buttons for the selected robots, below the list. */
export function RunBar({ needsSync, isSyncing, disabled, onSync, onRun }: RunBarProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [isHelpOpen, setIsHelpOpen] = useState(false);
  return (
    <View style={styles.bar}>
      <LinearGradient style={StyleSheet.absoluteFill} colors={["#1A1D24", "#12141A"]} />
      {needsSync && (
        <>
          <LinkButton
            icon={Info}
            label={t("swarm.executeDevice.syncHelpEntry")}
            color={colors.body}
            onPress={() => setIsHelpOpen(true)}
          />
          <View style={styles.gap} />
          <QuietButton
            style={styles.button}
            icon={FolderSync}
            label={t(isSyncing ? "swarm.executeDevice.syncing" : "swarm.executeDevice.syncMaterial")}
            isBusy={isSyncing}
            disabled={disabled}
            onPress={onSync}
          />
        </>
      )}
      <MainButton
        style={styles.button}
        icon={Play}
        label={t("swarm.common.executeTask")}
        disabled={disabled}
        onPress={onRun}
      />
      <SwarmMaterialSyncHelpDialog isOpen={isHelpOpen} onClose={() => setIsHelpOpen(false)} />
    </View>
  );
}

const useStyles = designStyles({
  bar: {
    ...inRow,
    position: "absolute",
    left: 0,
    right: 0,
    bottom: 0,
    height: 96,
    justifyContent: "flex-end",
    gap: 16,
    paddingHorizontal: 24,
    borderTopWidth: 1,
    borderColor: colors.edge,
  },
  gap: { flex: 1 },
  button: { width: 234, paddingHorizontal: 16 },
});
