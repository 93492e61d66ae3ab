import ChevronRight from "lucide-react-native/icons/chevron-right";
import MapPin from "lucide-react-native/icons/map-pin";
import { Image, ScrollView, Text, View } from "react-native";

import guide from "@/assets/tour/guide.webp";
import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { DialogCard } from "@/core/overlays/DialogCard";
import { DialogFooter } from "@/core/overlays/DialogFooter";
import { LoadingModal } from "@/core/overlays/LoadingModal";
import { Select } from "@/core/overlays/Select";
import { LinkButton } from "@/core/views/controls/LinkButton";
import { Icon } from "@/core/views/Icon";
import { Panel } from "@/core/views/Panel";
import { EmptyState } from "@/core/views/waiting/EmptyState";
import { MapButton } from "@/screens/map/MapButton";
import { FormField } from "@/screens/map/stations/FormField";
import type { RobotTask } from "@/screens/map/tasks/robotTask";
import { useTranslation } from "@/texts";

import { useSelectRoute } from "./useSelectRoute";

type SelectRouteModalProps = { isOpen: boolean; onCancel: () => void };

/** Lets the user select a map, and then one of its routes. */
export function SelectRouteModal({ isOpen, onCancel }: SelectRouteModalProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { maps, mapId, routes, isBusy, isAsking, choose, select, close, configure } = useSelectRoute(isOpen, onCancel);
  const label = t("tour.selectRouteModal.map");
  return (
    <>
      <DialogCard
        isOpen={isOpen}
        title={t("tour.selectRouteModal.title")}
        hasCross
        width={840}
        onClose={close}
        closesBeside={false}
      >
        <View style={styles.body}>
          <FormField label={label} isRequired>
            <Select
              label={label}
              value={mapId}
              options={maps.map((name) => ({ value: name, label: name }))}
              onChange={choose}
              placeholder={t("tour.selectRouteModal.selectMapPlaceholder")}
              icon={ChevronRight}
              maxHeight={400}
            />
          </FormField>
          {routes.length > 0 && <Text style={styles.label}>{t("tour.selectRouteModal.allRoutes")}</Text>}
          <ScrollView style={styles.routes} showsVerticalScrollIndicator={false}>
            <SelectList routes={routes} onSelectRoute={select} />
            {routes.length === 0 && !isBusy && (
              <EmptyState
                style={styles.empty}
                title={t(isAsking ? "common.loading" : "tour.selectRouteModal.noRoutes")}
                color={colors.body}
              >
                {!isAsking && (
                  <LinkButton
                    style={styles.link}
                    label={`${t("tour.selectRouteModal.goToConfig")} >`}
                    isLarge
                    color={colors.warm}
                    onPress={configure}
                  />
                )}
              </EmptyState>
            )}
          </ScrollView>
        </View>
        <DialogFooter buttons={[{ label: t("common.close"), color: colors.text, onPress: close }]} />
      </DialogCard>
      <LoadingModal visible={isBusy} />
    </>
  );
}

type SelectListProps = { routes: RobotTask[]; onSelectRoute: (id: string) => void };

function SelectList({ routes, onSelectRoute }: SelectListProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return routes.map(({ name, goals }, i) => (
    <Panel key={i} style={styles.card}>
      <Image style={styles.picture} source={guide} />
      <View style={styles.about}>
        <Text style={styles.name} numberOfLines={1}>
          {name}
        </Text>
        <View style={styles.points}>
          <Icon of={MapPin} size={18} color={colors.body} />
          <Text style={styles.count}>{t("tour.selectList.exhibitPoints", { count: goals.length })}</Text>
        </View>
      </View>
      <MapButton style={styles.button} label={t("common.select")} onPress={() => onSelectRoute(name)} />
    </Panel>
  ));
}

const useStyles = designStyles({
  body: { paddingTop: 16, paddingHorizontal: 32 },
  label: { marginTop: 20, marginBottom: 8, fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.body },
  routes: { height: 340, flexGrow: 0 },
  card: { ...inRow, gap: 20, marginBottom: 12, padding: 12, paddingRight: 20 },
  picture: { width: 96, height: 74, borderRadius: 6 },
  about: { flex: 1, gap: 4 },
  name: { fontSize: 20, lineHeight: 28, fontWeight: "600", color: colors.text },
  points: { ...inRow, gap: 6 },
  count: { fontSize: 16, lineHeight: 24, color: colors.body },
  button: { width: "auto", minWidth: 130, height: 48, paddingHorizontal: 24 },
  empty: { marginTop: 40, backgroundColor: "transparent" },
  link: { marginTop: 16 },
});
