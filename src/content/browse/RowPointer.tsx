import { View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

/** The tip at the selected row of a list, which points to the details on its right. The row covers half of it. */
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
