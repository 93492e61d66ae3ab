import { LinearGradient } from "expo-linear-gradient";
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";

import { gradients } from "@/core/design/colors";

export const ScreenBackground = ({ children }: { children: ReactNode }) => (
  <View style={styles.background}>
    <LinearGradient style={StyleSheet.absoluteFill} colors={gradients.screen} locations={[0, 0.62, 1]} />
    {children}
  </View>
);

const styles = StyleSheet.create({ background: { flex: 1 } });
