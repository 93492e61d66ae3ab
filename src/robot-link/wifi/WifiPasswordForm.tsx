import { type StyleProp, Text, View, type ViewStyle } from "react-native";

import { Checkbox } from "@/core/controls/Checkbox";
import { MainButton } from "@/core/controls/MainButton";
import { TextField } from "@/core/controls/TextField";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { WifiMark } from "@/core/marks/WifiMark";
import { useTranslation } from "@/texts";

import { rssiToLevel } from "./networks";
import type { WifiPicker } from "./useWifiPicker";

/** For the chosen network; the way back to the list is the parent's. */
export function WifiPasswordForm({ wifi, style }: { wifi: WifiPicker; style?: StyleProp<ViewStyle> }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { texts, chosen, isConnecting } = wifi;
  return (
    <View style={[styles.form, style]}>
      <View style={styles.network}>
        <WifiMark arcs={rssiToLevel(chosen?.level)} />
        <Text style={styles.name} numberOfLines={1}>
          {chosen?.SSID}
        </Text>
      </View>
      <TextField
        placeholder={t(texts.passwordPlaceholder)}
        value={wifi.password}
        onChangeText={wifi.setPassword}
        autoCapitalize="none"
        autoCorrect={false}
        canClear
        isSecret
      />
      <View style={styles.remember}>
        <Checkbox isChecked={wifi.isRemembered} onChange={wifi.setIsRemembered} label={t(texts.rememberPassword)} />
      </View>
      <MainButton
        style={styles.connect}
        label={t(isConnecting ? texts.connecting : texts.connect)}
        disabled={!wifi.password}
        isBusy={isConnecting}
        onPress={wifi.connect}
      />
    </View>
  );
}

const useStyles = designStyles({
  form: { alignSelf: "stretch", gap: 16 },
  network: {
    height: 60,
    flexDirection: "row",
    alignItems: "center",
    gap: 12,
    paddingHorizontal: 20,
    borderRadius: 12,
    backgroundColor: colors.raised,
  },
  name: { flexShrink: 1, fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  remember: { alignItems: "flex-end" },
  connect: { marginTop: 16 },
});
