import { LinearGradient } from "expo-linear-gradient";
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";

import { gradients } from "@/core/design/colors";

/** What every screen stands on. In a browser, it is there before the screen has been loaded. */
export const Ground = ({ children }: { children: ReactNode }) => (
  <View style={styles.ground}>
    <LinearGradient style={StyleSheet.absoluteFill} colors={gradients.screen} locations={[0, 0.62, 1]} />
    {children}
  </View>
);

const styles = StyleSheet.create({ ground: { flex: 1 } });
