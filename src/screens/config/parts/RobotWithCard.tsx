import type { ReactNode } from "react";
import { View, type ViewProps } from "react-native";

import { at, designStyles } from "@/core/design/designStyles";
import { CalloutLine } from "@/core/views/CalloutLine";

import { PanelCard } from "./PanelCard";
import { Portrait, type Portraits } from "./Portrait";

type RobotWithCardProps = {
  robot: Portraits;
  cardStyle?: ViewProps["style"];
  /** The content of the card. */
  children: ReactNode;
  below?: ReactNode;
};

/** A large picture of the robot, and a card that points to it. */
export function RobotWithCard({ robot, cardStyle, children, below }: RobotWithCardProps) {
  const styles = useStyles();
  return (
    <View style={styles.stage}>
      <View style={styles.scene}>
        <View style={styles.column}>
          <PanelCard style={[styles.card, cardStyle]}>{children}</PanelCard>
          {below}
        </View>
        <CalloutLine style={styles.pointer} />
        <Portrait style={styles.robot} of={robot} />
      </View>
    </View>
  );
}

const useStyles = designStyles({
  stage: { flexGrow: 1, justifyContent: "center" },
  scene: { height: 418 },
  column: { ...at(26, 0, 350, 418), alignItems: "flex-start", justifyContent: "center", gap: 20 },
  card: { width: 350, justifyContent: "center" },
  pointer: { position: "absolute", left: 376, top: 150, width: 138 },
  robot: at(478, 0, 396, 418),
});
