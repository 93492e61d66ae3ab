import { View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

/** Half behind the chosen row of a list, towards what the screen shows of it. */
export const RowPointer = () => <View style={useStyles().pointer} />;

const useStyles = designStyles({
  pointer: {
    position: "absolute",
    right: -7,
    top: "50%",
    marginTop: -7,
    square: 14,
    borderRadius: 2,
    transform: [{ rotate: "45deg" }],
    backgroundColor: colors.control,
  },
});
