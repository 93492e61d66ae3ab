import { Fragment, use, useEffect, useEffectEvent } from "react";
import { ActivityIndicator, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { Divider } from "@/core/views/Divider";
import { Touchable } from "@/core/views/Touchable";

import { IsStoppingContext } from "./PressGuard";

type FooterButton = {
  label: string;
  onPress?: () => void;
  color?: string;
  /** The action that the dialog asks about. */
  isMain?: boolean;
  disabled?: boolean;
  isBusy?: boolean;
  movesRobot?: boolean;
  stopsRobot?: boolean;
};

/** Flat buttons that fill a row. */
export function DialogFooter({ buttons }: { buttons: FooterButton[] }) {
  const styles = useStyles();
  // A stop also cancels a dialog whose answer would move the robot.
  const isStopping = use(IsStoppingContext);
  const callOff = useEffectEvent(() => {
    if (buttons.some(({ movesRobot }) => movesRobot)) buttons.find(({ movesRobot }) => !movesRobot)?.onPress?.();
  });
  useEffect(() => {
    if (isStopping) callOff();
  }, [isStopping]);
  return (
    <View style={styles.footer}>
      {buttons.map(({ label, onPress, isMain = false, disabled = false, isBusy = false, ...button }, i) => {
        const color = button.color ?? (isMain ? colors.text : colors.muted);
        return (
          <Fragment key={i}>
            {i > 0 && <Divider isVertical />}
            <Touchable
              style={[styles.button, label.length > 16 && styles.wide, disabled && styles.disabled]}
              activeOpacity={0.4}
              disabled={disabled}
              aria-busy={isBusy}
              movesRobot={button.movesRobot}
              stopsRobot={button.stopsRobot}
              onPress={onPress}
            >
              {isBusy && <ActivityIndicator size="small" color={color} />}
              <Text style={[styles.label, isMain && styles.main, { color }]}>{label}</Text>
            </Touchable>
          </Fragment>
        );
      })}
    </View>
  );
}

const useStyles = designStyles({
  footer: { flexDirection: "row", height: 80, borderTopWidth: 1, borderColor: colors.pressed },
  button: { ...inRow, flex: 1, justifyContent: "center", gap: 8, paddingHorizontal: 8 },
  // Keeps a long label on one line.
  wide: { flex: 2 },
  disabled: { opacity: 0.4 },
  label: { flexShrink: 1, fontSize: 22, lineHeight: 32, fontWeight: "400", textAlign: "center" },
  main: { fontWeight: "500" },
});
