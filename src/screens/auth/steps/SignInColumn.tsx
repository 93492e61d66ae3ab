import type { ComponentType, ReactNode } from "react";
import { KeyboardAvoidingView, ScrollView, Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { PressGuard } from "@/core/overlays/PressGuard";

import type { SignIn } from "../signIn";
import type { SignInState } from "../signInState";

export type SignInStepProps = { state: SignInState; signIn: SignIn };
export type SignInStepView = ComponentType<SignInStepProps>;

/** The column in the right half of the sign-in screen. The column scrolls if the keyboard leaves too little space. */
export function SignInColumn({ title, children }: { title: string; children: ReactNode }) {
  const styles = useStyles();
  return (
    <KeyboardAvoidingView style={styles.column} behavior="padding">
      <ScrollView
        contentContainerStyle={styles.content}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        bounces={false}
      >
        <Text style={styles.title}>{title}</Text>
        <PressGuard>{children}</PressGuard>
      </ScrollView>
    </KeyboardAvoidingView>
  );
}

const useStyles = designStyles({
  column: { position: "absolute", top: 208, right: 114, bottom: 0, width: 512 },
  // The touch areas of links are larger than the links. Without this space at the edge, browsers would scroll sideways.
  content: { paddingRight: 12 },
  title: { fontSize: 36, lineHeight: 44, letterSpacing: -0.4, fontWeight: "600", color: colors.text },
});
