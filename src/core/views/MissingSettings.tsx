import { hide } from "expo-splash-screen";
import { useEffect } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { missingSettings } from "@/platform/settings";

/** Replaces the whole app if settings were missing in the build. Only the person who built it ever sees this. */
export function MissingSettings() {
  const styles = useStyles();
  useEffect(() => hide(), []);
  return (
    <View style={styles.screen}>
      <Text style={styles.title}>This app was built without these settings:</Text>
      <Text style={styles.names}>{missingSettings.join("\n")}</Text>
      <Text style={styles.help}>.env.example tells what each is for. Fill them in and build again.</Text>
    </View>
  );
}

const useStyles = designStyles({
  screen: { flex: 1, justifyContent: "center", padding: 48, gap: 24, backgroundColor: colors.background },
  title: { fontSize: 26, lineHeight: 36, fontWeight: "600", color: colors.text },
  names: { fontSize: 18, lineHeight: 26, color: colors.warm },
  help: { fontSize: 18, lineHeight: 26, color: colors.muted },
});
