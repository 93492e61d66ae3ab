import Check from "lucide-react-native/icons/check";
import X from "lucide-react-native/icons/x";
import { useState } from "react";
import { Image, type ImageSourcePropType, ScrollView, Text, View } from "react-native";

import correct from "@/assets/imitate/correct-example.webp";
import wrong from "@/assets/imitate/wrong-example.webp";
import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { DialogCard } from "@/core/overlays/DialogCard";
import { DialogFooter } from "@/core/overlays/DialogFooter";
import { Checkbox } from "@/core/views/controls/Checkbox";
import { type Drawing, Icon } from "@/core/views/Icon";
import { Lines } from "@/core/views/Lines";
import { useTranslation } from "@/texts";

type NoticeModalProps = {
  isOpen: boolean;
  /** If true, the notice has a checkbox with which the user can switch the notice off. */
  showDontRemind?: boolean;
  onClose: (dontRemind: boolean) => void;
};

const sections = [
  ["imitate.sceneSettingTitle", "imitate.sceneSettingDesc"],
  ["imitate.personSpecTitle", "imitate.personSpecDesc"],
  ["imitate.noticeTitle", "imitate.noticeDesc"],
] as const;

/** The requirements for a video that is to be turned into a motion. */
export const NoticeModal = ({ isOpen, ...notice }: NoticeModalProps) => isOpen && <OpenNotice {...notice} />;

function OpenNotice({ showDontRemind = false, onClose }: Omit<NoticeModalProps, "isOpen">) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [dontRemind, setDontRemind] = useState(false);
  const close = () => onClose(dontRemind);
  return (
    <DialogCard isOpen hasCross width={840} title={t("imitate.requirementsTitle")} onClose={close}>
      <ScrollView style={styles.scroll} contentContainerStyle={styles.body}>
        <View style={styles.rules}>
          {sections.map(([title, rules]) => (
            <View key={title}>
              <Text style={styles.heading}>{t(title)}</Text>
              <Lines style={styles.text}>{t(rules)}</Lines>
            </View>
          ))}
        </View>
        <View style={styles.divider} />
        <View style={styles.examples}>
          <Example icon={Check} color={colors.go} label={t("imitate.correctExample")} picture={correct} />
          <Example icon={X} color={colors.stopText} label={t("imitate.wrongExample")} picture={wrong} />
        </View>
      </ScrollView>
      {showDontRemind && (
        <View style={styles.dontRemind}>
          <Checkbox isChecked={dontRemind} onChange={setDontRemind} label={t("imitate.dontRemind")} />
        </View>
      )}
      <DialogFooter buttons={[{ label: t("common.close"), isMain: true, onPress: close }]} />
    </DialogCard>
  );
}

type ExampleProps = { icon: Drawing; color: string; label: string; picture: ImageSourcePropType };

function Example({ icon, color, label, picture }: ExampleProps) {
  const styles = useStyles();
  return (
    <View style={styles.example}>
      <View style={styles.verdict}>
        <Icon of={icon} size={16} color={color} />
        <Text style={styles.label}>{label}</Text>
      </View>
      <Image style={styles.picture} source={picture} />
    </View>
  );
}

const useStyles = designStyles({
  scroll: { flexShrink: 1, marginTop: 24 },
  body: { flexDirection: "row", gap: 24, paddingHorizontal: 32, paddingBottom: 24 },
  rules: { flex: 1, gap: 20 },
  heading: { marginBottom: 4, fontSize: 18, lineHeight: 26, fontWeight: "600", color: colors.text },
  text: { fontSize: 16, lineHeight: 26, color: colors.body },
  divider: { width: 1, backgroundColor: colors.pressed },
  examples: { width: 230, gap: 16 },
  example: { gap: 8 },
  verdict: { ...inRow, gap: 8 },
  label: { fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.text },
  picture: { width: 230, height: 153, borderRadius: 12 },
  dontRemind: { alignItems: "center", paddingBottom: 24 },
});
