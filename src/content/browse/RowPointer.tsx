import { View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

/**
 * A small arrow at the right edge of the selected row, which points to the details next to the list. It is a rotated
 * square, and the row covers its left half.
 */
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
