import type { ComponentPropsWithRef } from "react";
import { TextInput } from "react-native";

/** A text field. In landscape, some keyboards would otherwise cover the whole app with a text field of their own. */
export const Input = (props: ComponentPropsWithRef<typeof TextInput>) => <TextInput disableFullscreenUI {...props} />;
