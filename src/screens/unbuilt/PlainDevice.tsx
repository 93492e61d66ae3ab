import { router } from "expo-router";

import { MainButton } from "@/core/controls/MainButton";
import { at, designStyles } from "@/core/design/designStyles";
import { Screen } from "@/core/Screen";
import { useWebSocket } from "@/robot-link";
import { useTranslation } from "@/texts";

/** The place of the robot set-up until it is built: joins the robot and goes home. */
export function PlainDevice() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { connect } = useWebSocket({ autoConnect: false, onOpen: () => router.replace("/(home)/home") });
  return (
    <Screen>
      <MainButton style={styles.button} label={t("device.connection.connect")} onPress={connect} />
    </Screen>
  );
}

const useStyles = designStyles({ button: at(490, 370, 300, 60) });
