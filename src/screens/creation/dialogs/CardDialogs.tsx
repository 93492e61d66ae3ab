import { router } from "expo-router";

import { WorkPreviewDialog } from "@/content/preview/WorkPreviewDialog";
import { linkTo } from "@/core/linkTo";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { useTranslation } from "@/texts";

import { editRow, type Row } from "../lists/rows";
import type { Libraries } from "../lists/useLibraries";
import { CardMenu } from "./CardMenu";
import type { Box } from "./placeMenu";
import { useRowActions } from "./useRowActions";

/** What is open over the cards, and about which of them: the lists may change below it. */
export type Opened = { row: Row; owner: string } & (
  { about: "menu"; button: Box } | { about: "deletion" } | { about: "preview" }
);

type CardDialogsProps = {
  opened?: Opened;
  setOpened: (change: Opened | undefined | ((now?: Opened) => Opened | undefined)) => void;
  libraries: Libraries;
};

export function CardDialogs({ opened, setOpened, libraries }: CardDialogsProps) {
  const { t } = useTranslation();
  const { works } = libraries;
  const { deletingKeys, deleteRow, switchTask } = useRowActions(libraries);
  const close = () => setOpened(undefined);
  if (!opened) return null;

  const { row } = opened;
  if (opened.about === "preview") {
    // Its addresses may have been renewed.
    const { film } = works.rows.find(({ key }) => key === row.key) ?? row;
    return <WorkPreviewDialog work={film} onClose={close} onRefused={() => void works.renew()} />;
  }

  if (opened.about === "deletion") {
    const content = t(`creation.${row.kind === "task" ? "deleteTaskConfirm" : "deleteWorkConfirm"}`);
    const confirm = async () => {
      await deleteRow(row);
      setOpened((now) => (now === opened ? undefined : now));
    };
    const isBusy = deletingKeys.includes(row.key);
    return <ConfirmDialog isOpen content={content} confirmLoading={isBusy} onCancel={close} onConfirm={confirm} />;
  }

  const item = (label: string, act: () => void) => ({
    label,
    onPress() {
      close();
      act();
    },
  });
  const view = () => router.push(linkTo("/(creation)/SmartTask", { href: row.name, title: row.name }));
  const isDraft = !!row.film && !!row.isDraft;
  const items = [
    ...(isDraft ? [item(t("creation.edit"), () => editRow(row))] : []),
    ...(row.kind === "task"
      ? [
          item(t("common.view"), view),
          item(t(`creation.${row.isOn ? "closeTask" : "openTask"}`), () => void switchTask(row)),
        ]
      : []),
    item(t("common.delete"), () => setOpened({ ...opened, about: "deletion" })),
  ];
  const room = row.kind === "task" ? 4 : items.length;
  return <CardMenu button={opened.button} room={room} items={items} onClose={close} />;
}
