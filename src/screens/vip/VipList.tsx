import { useState } from "react";

import { at, designStyles } from "@/core/design/designStyles";
import { useConfirm } from "@/core/overlays/useConfirm";
import { FadedRows } from "@/core/views/FadedRows";
import { EmptyState } from "@/core/views/waiting/EmptyState";
import { useRobotStore } from "@/robot-link";
import { PlusButton } from "@/screens/map/PlusButton";
import { useTranslation } from "@/texts";

import type { VipPerson } from "./faces";
import { valuesOf } from "./formRules";
import { useFaces } from "./useFaces";
import { VipCard } from "./VipCard";
import { VipModal } from "./VipModal";

/** The guests whose faces the robot knows. This is part of another screen, which has the header. */
export function VipList() {
  const accid = useRobotStore(({ robot }) => robot.accid);
  // Each robot knows its own guests, so the list starts afresh for another robot.
  return <FacesOf key={accid} accid={accid} />;
}

function FacesOf({ accid }: { accid: string }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { people, canAdd, add, edit, remove } = useFaces(accid);
  const [edited, setEdited] = useState<VipPerson | "new">();
  const { confirm, confirmDialog } = useConfirm();
  const known = edited === "new" ? undefined : edited;
  const askToRemove = async (person: VipPerson) => {
    if (await confirm({ content: t("vip.vipList.confirmDeleteUser") })) remove(person);
  };
  return (
    <>
      <PlusButton
        style={styles.plus}
        title={t("vip.vipList.addVipUser")}
        hitSlop={12}
        disabled={!canAdd}
        onPress={() => setEdited("new")}
      />
      {people.length === 0 ? (
        <EmptyState style={[styles.list, styles.nothing]} />
      ) : (
        <FadedRows
          style={styles.list}
          columnWrapperStyle={styles.row}
          contentContainerStyle={styles.rows}
          numColumns={2}
          data={people}
          renderItem={({ item }) => (
            <VipCard person={item} onEdit={() => setEdited(item)} onDelete={() => askToRemove(item)} />
          )}
        />
      )}
      {confirmDialog}
      {edited && (
        <VipModal
          type={known ? "edit" : "add"}
          initialData={known && valuesOf(known)}
          onConfirm={(values) => (known ? edit(known, values) : add(values))}
          onClose={() => setEdited(undefined)}
        />
      )}
    </>
  );
}

const useStyles = designStyles({
  plus: at(24, 96, 1232, 62),
  list: at(24, 182, 1232, 618),
  nothing: { justifyContent: "flex-start", paddingTop: 150, backgroundColor: "transparent" },
  row: { gap: 24 },
  rows: { gap: 24 },
});
