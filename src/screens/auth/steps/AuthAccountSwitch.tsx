import { LinearGradient } from "expo-linear-gradient";
import Mail from "lucide-react-native/icons/mail";
import Smartphone from "lucide-react-native/icons/smartphone";
import { StyleSheet, Text, View } from "react-native";

import { colors, gradients } from "@/core/design/colors";
import { centered, designStyles, inRow } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import type { AccountMode } from "../authApi";

type AuthAccountSwitchProps = { accountMode: AccountMode; onPress: () => void };

const line = [`${colors.line}00`, colors.line] as const;

/** Switches to the other kind of account: phone number or e-mail address. */
export function AuthAccountSwitch({ accountMode, onPress }: AuthAccountSwitchProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const isPhone = accountMode === "phone";
  return (
    <Touchable style={styles.switch} onPress={onPress}>
      <View style={styles.row}>
        <LinearGradient style={styles.line} colors={line} start={[0, 0]} end={[1, 0]} />
        <View style={styles.button}>
          <LinearGradient style={StyleSheet.absoluteFill} colors={gradients.pill} />
          <Icon of={isPhone ? Mail : Smartphone} size={26} />
        </View>
        <LinearGradient style={styles.line} colors={line} start={[1, 0]} end={[0, 0]} />
      </View>
      <Text style={styles.label}>{t(isPhone ? "auth.emailLoginSwitch" : "auth.phoneLoginSwitch")}</Text>
      {!isPhone && <Text style={styles.hint}>{t("auth.mainlandPhoneOnlyHint")}</Text>}
    </Touchable>
  );
}

const useStyles = designStyles({
  switch: { alignItems: "center" },
  row: { ...inRow, alignSelf: "stretch", justifyContent: "space-between" },
  line: { width: 204, height: 1 },
  button: {
    ...centered,
    square: 60,
    borderWidth: 1,
    borderRadius: 30,
    borderColor: colors.control,
    overflow: "hidden",
  },
  label: { marginTop: 12, fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.text },
  // Absolute, so that the switch does not move when the hint appears.
  hint: { position: "absolute", top: "100%", marginTop: 4, fontSize: 14, lineHeight: 20, color: colors.muted },
});
