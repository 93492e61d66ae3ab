import { LinearGradient } from "expo-linear-gradient";
import FolderSync from "lucide-react-native/icons/folder-sync";
import Info from "lucide-react-native/icons/info";
import Play from "lucide-react-native/icons/play";
import { useState } from "react";
import { StyleSheet, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { MainButton } from "@/core/views/controls/MainButton";
import { QuietButton } from "@/core/views/controls/QuietButton";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { SwarmMaterialSyncHelpDialog } from "./SwarmMaterialSyncHelpDialog";

type RunBarProps = {
  /** The work's files must reach the robots first. */
  needsSync: boolean;
  isSyncing: boolean;
  disabled: boolean;
  onSync: () => void;
  onRun: () => void;
};

/** Below the list of robots: what to do with the ticked ones. */
export function RunBar({ needsSync, isSyncing, disabled, onSync, onRun }: RunBarProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [isHelpOpen, setIsHelpOpen] = useState(false);
  return (
    <View style={styles.bar}>
      <LinearGradient style={StyleSheet.absoluteFill} colors={["#1A1D24", "#12141A"]} />
      {needsSync && (
        <>
          <Touchable style={styles.help} hitSlop={12} onPress={() => setIsHelpOpen(true)}>
            <Icon of={Info} size={22} color={colors.muted} />
            <Text style={styles.helpText}>{t("swarm.executeDevice.syncHelpEntry")}</Text>
          </Touchable>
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
    position: "absolute",
    left: 0,
    right: 0,
    bottom: 0,
    height: 96,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "flex-end",
    gap: 16,
    paddingHorizontal: 24,
    borderTopWidth: 1,
    borderColor: colors.edge,
  },
  help: { flexDirection: "row", alignItems: "center", gap: 8 },
  helpText: { fontSize: 18, lineHeight: 26, color: colors.body },
  gap: { flex: 1 },
  button: { width: 234, paddingHorizontal: 16 },
});
