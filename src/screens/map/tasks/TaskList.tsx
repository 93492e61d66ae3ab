import Eye from "lucide-react-native/icons/eye";
import PencilLine from "lucide-react-native/icons/pencil-line";
import Trash2 from "lucide-react-native/icons/trash-2";
import type { ReactNode } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { at, designStyles, inRow } from "@/core/design/designStyles";
import { FadedRows } from "@/core/views/FadedRows";
import { Icon } from "@/core/views/Icon";
import { Panel } from "@/core/views/Panel";
import { Screen } from "@/core/views/Screen";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { EmptyList } from "../EmptyList";
import { openMapScreen, useMapParams } from "../mapScreens";
import { NumberDisc } from "../NumberDisc";
import { PlusButton } from "../PlusButton";
import { MappingPicture } from "../MappingPicture";
import type { RobotTask } from "./robotTask";
import { useDeleteTask } from "./useDeleteTask";
import { useMapTasks } from "./useMapTasks";

/** Up to this number of rows, there is room for a picture below them. */
const SHORT = 3;

const buttons = {
  edit: { icon: PencilLine, label: "common.edit" },
  view: { icon: Eye, label: "common.view" },
  remove: { icon: Trash2, label: "common.delete" },
} as const;

type TaskListProps = {
  kind: RobotTask["kind"];
  /** The title of the screen, and of the button that adds an entry. */
  title: string;
  /** The confirmation before an entry is deleted. */
  confirmation: string;
  /** The buttons of each row, in this order. */
  actions: (keyof typeof buttons)[];
  /** If missing, an entry is shown in its editor. */
  onView?: (id: string) => void;
  /** Shown between the name and the buttons. */
  details?: (task: RobotTask) => ReactNode;
  /** Shown above the list, such as a dialog. */
  children?: ReactNode;
};

/** The guide points or the routes of the loaded map, with buttons to add, edit, view and delete them. */
export function TaskList({ kind, title, confirmation, actions, onView, details, children }: TaskListProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { mapId } = useMapParams();
  const { tasks = [], read } = useMapTasks();
  const deleting = useDeleteTask(mapId, confirmation, read);
  const isRoute = kind === "route";
  const open = (type: "add" | "edit" | "view", id?: string) =>
    openMapScreen(isRoute ? "/(map)/RouteCreate" : "/(map)/StationCreate", { type, id, mapId });
  const act = {
    edit: (id: string) => open("edit", id),
    view: onView ?? ((id: string) => open("view", id)),
    remove: deleting.askToDelete,
  };
  const items = tasks.filter((task) => task.kind === kind);
  const adding = { title, onPress: () => open("add") };

  const row = (task: RobotTask, i: number) => {
    // The editor shows this id as the name of a route that has none. The robot does not know the id, so the route opens
    // without its guide points.
    const id = task.name || (isRoute ? `route-${i}` : "");
    return (
      <Panel style={styles.row}>
        <NumberDisc number={i + 1} isOnMap={!isRoute} />
        <Text style={styles.name} numberOfLines={1}>
          {task.name}
        </Text>
        {details?.(task)}
        {actions.map((action) => (
          <Touchable
            key={action}
            style={styles.button}
            aria-label={t(buttons[action].label)}
            hitSlop={12}
            onPress={() => act[action](id)}
          >
            <Icon of={buttons[action].icon} size={30} color={colors.body} />
          </Touchable>
        ))}
      </Panel>
    );
  };
  return (
    <Screen title={title}>
      {items.length === 0 ? (
        <EmptyList {...adding} />
      ) : (
        <View style={styles.content}>
          {items.length <= SHORT && <MappingPicture style={styles.survey} />}
          <PlusButton {...adding} />
          <FadedRows
            style={styles.list}
            contentContainerStyle={styles.rows}
            data={items}
            renderItem={({ item, index }) => row(item, index)}
          />
        </View>
      )}
      {deleting.confirmDialog}
      {children}
    </Screen>
  );
}

const useStyles = designStyles({
  content: { ...at(24, 96, 1232, 704), gap: 24 },
  survey: at(-24, 356, 1280, 500),
  list: { flex: 1 },
  rows: { gap: 10 },
  row: { ...inRow, height: 100, gap: 30, paddingLeft: 24, paddingRight: 28 },
  name: { flex: 1, fontSize: 22, lineHeight: 30, fontWeight: "600", color: colors.text },
  button: { square: 30 },
});
