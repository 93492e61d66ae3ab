import { ScrollView, type StyleProp, View, type ViewStyle } from "react-native";

import { designStyles } from "@/core/design/designStyles";
import { PressGuard } from "@/core/overlays/PressGuard";
import { Checkbox } from "@/core/views/controls/Checkbox";
import { MainButton } from "@/core/views/controls/MainButton";
import { TextField } from "@/core/views/controls/TextField";
import { useTranslation } from "@/texts";

import type { WifiPicker } from "./useWifiPicker";
import { WifiBar } from "./WifiBar";

type WifiPasswordFormProps = {
  /** Without `setIsRemembered`, the form does not offer to save the password. */
  wifi: Pick<WifiPicker, "chosen" | "typed" | "setTyped" | "canConnect" | "connect"> & Partial<WifiPicker>;
  canClear?: boolean;
  style?: StyleProp<ViewStyle>;
};

/**
 * Asks for the password of the chosen network. The parent offers the way back to the list. The form scrolls if the
 * keyboard leaves little room.
 */
export function WifiPasswordForm({ wifi, canClear = true, style }: WifiPasswordFormProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { chosen, canConnect, busyLabel, isRemembered = false, setIsRemembered } = wifi;
  return (
    <PressGuard>
      <ScrollView contentContainerStyle={[styles.form, style]} keyboardShouldPersistTaps="handled">
        {chosen && <WifiBar network={chosen} />}
        <TextField
          placeholder={t("common.components.networkSettings.passwordPlaceholder")}
          value={wifi.typed}
          onChangeText={wifi.setTyped}
          autoCapitalize="none"
          autoCorrect={false}
          canClear={canClear}
          isSecret
        />
        {setIsRemembered && (
          <View style={styles.remember}>
            <Checkbox
              isChecked={isRemembered}
              onChange={setIsRemembered}
              label={t("common.components.networkSettings.rememberPassword")}
            />
          </View>
        )}
        <MainButton
          style={[styles.connect, (!canConnect || !!busyLabel) && styles.dimmed]}
          label={t(busyLabel ?? "common.components.networkSettings.connect")}
          disabled={!canConnect}
          isBusy={!!busyLabel}
          onPress={wifi.connect}
        />
      </ScrollView>
    </PressGuard>
  );
}

const useStyles = designStyles({
  form: { flexGrow: 1, justifyContent: "center", gap: 16 },
  remember: { alignItems: "flex-end" },
  connect: { marginTop: 16 },
  dimmed: { opacity: 0.6 },
});
