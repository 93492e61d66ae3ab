import ChevronRight from "lucide-react-native/icons/chevron-right";
import { ScrollView, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { DialogCard } from "@/core/overlays/DialogCard";
import { DialogFooter } from "@/core/overlays/DialogFooter";
import { LoadingModal } from "@/core/overlays/LoadingModal";
import { Select } from "@/core/overlays/Select";
import { Touchable } from "@/core/views/Touchable";
import { EmptyState } from "@/core/views/waiting/EmptyState";
import { useTranslation } from "@/texts";

import { SelectList } from "./SelectList";
import { useSelectRoute } from "./useSelectRoute";

type SelectRouteModalProps = { isOpen: boolean; onCancel: () => void };

/** Leads to a route, by its map. */
export function SelectRouteModal({ isOpen, onCancel }: SelectRouteModalProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { maps, mapId, routes, isBusy, choose, select, close, configure } = useSelectRoute(isOpen, onCancel);
  const label = t("map.routeRun.selectRouteModal.map");
  return (
    <>
      <DialogCard
        isOpen={isOpen}
        title={t("map.routeRun.selectRouteModal.title")}
        hasCross
        width={840}
        onClose={close}
        closesBeside={false}
      >
        <View style={styles.body}>
          <Text style={styles.label}>
            {label}
            <Text style={styles.required}> *</Text>
          </Text>
          <Select
            label={label}
            value={mapId}
            options={maps.map((name) => ({ value: name, label: name }))}
            onChange={choose}
            placeholder={t("map.routeRun.selectRouteModal.selectMapPlaceholder")}
            icon={ChevronRight}
            maxHeight={400}
          />
          {routes.length > 0 && (
            <Text style={[styles.label, styles.second]}>{t("map.routeRun.selectRouteModal.allRoutes")}</Text>
          )}
          <ScrollView style={styles.routes} showsVerticalScrollIndicator={false}>
            {routes.length > 0 ? (
              <SelectList routes={routes} onSelectRoute={select} />
            ) : (
              <EmptyState style={styles.empty} title={t("map.routeRun.selectRouteModal.noRoutes")}>
                <Touchable hitSlop={12} onPress={configure}>
                  <Text style={styles.link}>{`${t("map.routeRun.selectRouteModal.goToConfig")} >`}</Text>
                </Touchable>
              </EmptyState>
            )}
          </ScrollView>
        </View>
        <DialogFooter
          buttons={[{ label: t("map.routeRun.selectRouteModal.close"), color: colors.text, onPress: close }]}
        />
      </DialogCard>
      <LoadingModal visible={isBusy} />
    </>
  );
}

const useStyles = designStyles({
  body: { paddingTop: 16, paddingHorizontal: 32 },
  label: { marginBottom: 8, fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.body },
  required: { color: colors.stopText },
  second: { marginTop: 20 },
  routes: { height: 340, flexGrow: 0 },
  empty: { marginTop: 40, backgroundColor: "transparent" },
  link: { marginTop: 16, fontSize: 18, lineHeight: 26, fontWeight: "500", color: colors.warm },
});
