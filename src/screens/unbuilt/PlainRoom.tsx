import { Screen } from "@/core/views/Screen";
import { EmptyState } from "@/core/views/waiting/EmptyState";
import { type TextKey, useTranslation } from "@/texts";

/** The place of a room that is yet to be built: its name, and the way back. */
export function PlainRoom({ name }: { name: TextKey }) {
  const { t } = useTranslation();
  return (
    <Screen title={t(name)}>
      <EmptyState style={{ backgroundColor: "transparent" }} />
    </Screen>
  );
}
