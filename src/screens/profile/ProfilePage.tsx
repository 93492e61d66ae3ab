import { router } from "expo-router";
import Lock from "lucide-react-native/icons/lock";
import Pencil from "lucide-react-native/icons/pencil";
import Settings from "lucide-react-native/icons/settings";
import { useState } from "react";
import { Image, Text, View } from "react-native";

import avatar from "@/assets/profile/avatar.webp";
import headerLight from "@/assets/profile/header-light.webp";
import busts from "@/assets/profile/header.webp";
import { colors } from "@/core/design/colors";
import { at, designStyles, inRow } from "@/core/design/designStyles";
import { InputDialog } from "@/core/overlays/InputDialog";
import { useUserStore } from "@/core/useUserStore";
import { Icon } from "@/core/views/Icon";
import { RobotIcon } from "@/core/views/icons/drawnIcons";
import { LitImage } from "@/core/views/LitImage";
import { Screen } from "@/core/views/Screen";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { formatIdentifier, useAccountIdentifier } from "./account/identifiers";
import { ProfileRow } from "./ProfileRow";
import { isValidNickname, saveNickname } from "./saveNickname";
import { VersionLabel } from "./VersionLabel";

const header = { picture: busts, light: headerLight };

/** The user's name, and links to the user's robots, account and settings. */
export function ProfilePage() {
  const styles = useStyles();
  const { t } = useTranslation();
  const userInfo = useUserStore((state) => state.userInfo);
  const nickName = userInfo?.nickName?.trim() ?? "";
  const isSignedIn = useUserStore((state) => !!state.token);
  const account = formatIdentifier(useAccountIdentifier());
  const [isNaming, setIsNaming] = useState(false);

  const rename = (text: string) => {
    setIsNaming(false);
    void saveNickname(text);
  };
  return (
    <Screen title={t("common.rooms.profile")}>
      <View style={styles.background} />
      <LitImage style={styles.header} of={header} />
      <View style={styles.user}>
        <Image style={styles.avatar} source={avatar} />
        <Touchable style={styles.name} hitSlop={12} onPress={() => setIsNaming(true)}>
          <Text style={styles.nameText} numberOfLines={1}>
            {nickName || (isSignedIn ? account : t("profile.unsetNickname"))}
          </Text>
          {userInfo && <Icon of={Pencil} size={30} color={colors.muted} />}
        </Touchable>
      </View>
      <View style={styles.rows}>
        <ProfileRow
          icon={RobotIcon}
          label={t("profile.deviceManage.title")}
          onPress={() => router.push("/(profile)/DeviceManage")}
        />
        <ProfileRow
          icon={Lock}
          label={t("profile.accountSecurity.title")}
          onPress={() => router.push("/(profile)/AccountSecurity")}
        />
        <ProfileRow icon={Settings} label={t("setting.title")} onPress={() => router.push("/(profile)/setting")} />
      </View>
      <VersionLabel />
      <InputDialog
        isOpen={isNaming}
        title={t("profile.editNickname")}
        placeholder={t("profile.nicknamePlaceholder")}
        submitText={t("common.save")}
        initialValue={nickName}
        maxLength={10}
        validate={isValidNickname}
        errorHint={t("profile.nicknameErrorHint")}
        onClose={() => setIsNaming(false)}
        onSubmit={rename}
      />
    </Screen>
  );
}

const useStyles = designStyles({
  // The header picture fades into this colour.
  background: { ...at(0, 0, 1280, 800), backgroundColor: colors.background },
  // The whole picture is shown at every window size: if it were cut off, it would end before it has faded.
  header: { position: "absolute", width: 1280, height: "auto", aspectRatio: 1280 / 220 },
  user: { ...inRow, position: "absolute", left: 24, top: 96, gap: 24 },
  avatar: { square: 100 },
  name: { ...inRow, maxWidth: 560, gap: 12 },
  nameText: {
    flexShrink: 1,
    fontSize: 28,
    lineHeight: 40,
    fontWeight: "600",
    letterSpacing: -0.28,
    color: colors.text,
  },
  rows: { position: "absolute", left: 24, right: 24, top: 244, gap: 16 },
});
