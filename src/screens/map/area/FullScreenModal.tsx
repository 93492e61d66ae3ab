import Maximize from "lucide-react-native/icons/maximize";
import Minimize from "lucide-react-native/icons/minimize";
import { type ReactNode, useState } from "react";
import { View } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, designStyles, bordered } from "@/core/design/designStyles";
import { Overlay } from "@/core/overlays/Overlay";
import { type Drawing, Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { CornerStopSlider } from "@/robot-controls/stop/CornerStopSlider";
import { useTranslation } from "@/texts";

/**
 * A button in the corner of a map. It shows `children` on the whole screen, with a button in the same corner that
 * closes this view.
 */
export function FullScreenModal({ children }: { children: ReactNode }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [isOpen, setIsOpen] = useState(false);
  const title = t("common.viewImageFullscreen");
  const corner = (icon: Drawing, label: string, opens: boolean) => (
    <Touchable style={styles.button} aria-label={label} hitSlop={8} onPress={() => setIsOpen(opens)}>
      <Icon of={icon} size={20} />
    </Touchable>
  );
  return (
    <>
      {corner(Maximize, title, true)}
      <Overlay isOpen={isOpen} onClose={() => setIsOpen(false)} closesBeside={false} isFull label={title}>
        <View style={styles.screen}>
          {children}
          {corner(Minimize, t("common.close"), false)}
          <CornerStopSlider style={styles.stop} />
        </View>
      </Overlay>
    </>
  );
}

const useStyles = designStyles({
  screen: { flex: 1, backgroundColor: colors.background },
  button: {
    ...bordered,
    ...centered,
    position: "absolute",
    right: 16,
    top: 16,
    square: 40,
    borderRadius: 10,
    backgroundColor: "#0A0B0FB3",
  },
  stop: { position: "absolute", right: 80, top: 16 },
});
