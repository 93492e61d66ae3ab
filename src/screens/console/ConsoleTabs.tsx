import Clapperboard from "lucide-react-native/icons/clapperboard";
import Workflow from "lucide-react-native/icons/workflow";
import { Image, Text, View } from "react-native";

import strip from "@/assets/console/tab-bar-light.webp";
import highlight from "@/assets/console/tab-highlight-light.webp";
import { colors } from "@/core/design/colors";
import { at, designStyles, inRow } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

const faces = {
  dance: { label: "console.tabs.work", icon: Clapperboard },
  task: { label: "console.tabs.task", icon: Workflow },
} as const;
export type ConsoleTab = keyof typeof faces;

type ConsoleTabsProps = { tabs: ConsoleTab[]; active: ConsoleTab; onPick: (tab: ConsoleTab) => void };

export function ConsoleTabs({ tabs, active, onPick }: ConsoleTabsProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <View style={styles.bar} role="tablist">
      <Image style={styles.strip} source={strip} />
      {tabs.map((tab) => {
        const isActive = tab === active;
        return (
          <Touchable
            key={tab}
            style={styles.tab}
            role="tab"
            aria-selected={isActive}
            onPress={isActive ? undefined : () => onPick(tab)}
          >
            {isActive && <Image style={styles.highlight} source={highlight} />}
            <View style={!isActive && styles.faded}>
              <Icon of={faces[tab].icon} size={28} />
            </View>
            <Text style={[styles.label, isActive && styles.activeLabel]}>{t(faces[tab].label)}</Text>
          </Touchable>
        );
      })}
    </View>
  );
}

const useStyles = designStyles({
  bar: {
    position: "absolute",
    bottom: 0,
    left: 0,
    right: 0,
    height: 80,
    flexDirection: "row",
    justifyContent: "center",
  },
  strip: at(0, 0, 1280, 80),
  tab: { ...inRow, width: 320, height: 80, justifyContent: "center", gap: 12 },
  highlight: { position: "absolute", bottom: 0, left: 32.5, width: 255, height: 42 },
  faded: { opacity: 0.4 },
  label: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.muted },
  activeLabel: { color: colors.text },
});
