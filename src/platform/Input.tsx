import type { ComponentPropsWithRef } from "react";
import { TextInput } from "react-native";

/** A field for text. On a tablet held sideways, some keyboards would cover the whole app with one of their own. */
export const Input = (props: ComponentPropsWithRef<typeof TextInput>) => <TextInput disableFullscreenUI {...props} />;
