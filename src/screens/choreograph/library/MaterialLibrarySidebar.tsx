import { LinearGradient } from "expo-linear-gradient";
import { useState } from "react";
import { StyleSheet, View, type ViewStyle } from "react-native";

import { PrimaryTabs } from "@/content/browse/PrimaryTabs";
import { SecondaryTabs } from "@/content/browse/SecondaryTabs";
import { MINE_SECONDARY_TABS, OFFICIAL_SECONDARY_TABS, PRIMARY_TABS } from "@/content/browse/tabs";
import type { DanceItem } from "@/content/works/DanceItem";
import { formatDuration } from "@/content/works/durations";
import { hubDanceToWorkItem, officialActionToWorkItem, officialDanceToWorkItem } from "@/content/works/toWorkItem";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { pause, useFlow } from "@/core/flow";
import { LoadingState } from "@/core/views/waiting/LoadingState";
import { useRobotAbilities } from "@/robot-link";
import { useTranslation } from "@/texts";

import type { Material, MaterialDrag } from "../drag/useMaterialDrag";
import type { MusicItem } from "../tracks/track";
import { ImportCard } from "./ImportCard";
import { MaterialList } from "./MaterialList";
import { MaterialPreviewModal } from "./MaterialPreviewModal";
import type { Materials } from "./useMaterials";

type MaterialLibrarySidebarProps = {
  materials: Materials;
  songs: MusicItem[];
  drag: MaterialDrag;
  onImportMusic: () => void;
  onOpenMaterialPreview: () => void;
  onAdd: (material: Material) => Promise<void>;
  onDeleteMusic: (song: MusicItem) => void;
  style: ViewStyle;
};

const tabs = [...PRIMARY_TABS, { key: "audio", labelKey: "choreograph.sidebar.primaryAudio" }] as const;
const [choreographies, imitations] = MINE_SECONDARY_TABS;
const subTabs = { official: OFFICIAL_SECONDARY_TABS, mine: [choreographies, imitations] };
type SubTab = keyof Materials;

const toWork = {
  dance: officialDanceToWorkItem,
  action: officialActionToWorkItem,
  choreography: hubDanceToWorkItem,
  video_imitation: hubDanceToWorkItem,
};
const materialOf = (tab: SubTab) => (item: DanceItem) => {
  const work = toWork[tab](item);
  if (tab === "action") return { kind: "action", item, work } as const;
  return { kind: "dance", item, work, origin: tab === "dance" ? "official" : "mine" } as const;
};
const musicOf = (item: MusicItem): Material => {
  const { id, name, uri, duration } = item;
  const work = { key: id, id, source: "official", name, duration: formatDuration(duration), videoUri: uri } as const;
  return { kind: "music", item, work };
};

/** In milliseconds. After a change of tab, a spinner covers the list for this long. */
const CURTAIN_MS = 300;
/** In milliseconds. When a work is added, its button shows a spinner for at least this long. */
const SHORTEST_ADD_MS = 450;

/** The library of everything that can be added to the tracks. */
export function MaterialLibrarySidebar(props: MaterialLibrarySidebarProps) {
  const { materials, songs, drag, onImportMusic, onOpenMaterialPreview, onAdd, onDeleteMusic, style } = props;
  const styles = useStyles();
  const { t } = useTranslation();
  const { learnsMotions } = useRobotAbilities();
  const [tab, setTab] = useState<(typeof tabs)[number]["key"]>("official");
  const [chosen, setChosen] = useState<Record<keyof typeof subTabs, SubTab>>({
    official: "dance",
    mine: "choreography",
  });
  const offered = learnsMotions ? subTabs : { ...subTabs, mine: [choreographies] };
  function subTabOf(tab: keyof typeof subTabs) {
    const keys: SubTab[] = offered[tab].map(({ key }) => key);
    return keys.includes(chosen[tab]) ? chosen[tab] : keys[0]!;
  }
  const shown = tab === "audio" ? tab : subTabOf(tab);
  const list = shown === "audio" ? undefined : materials[shown];
  const all = shown === "audio" ? songs.map(musicOf) : materials[shown].items.map(materialOf(shown));

  const curtain = useFlow((step) => step(pause(CURTAIN_MS)));

  const [beingAdded, setBeingAdded] = useState<Material>();
  async function add(material: Material) {
    if (material.kind === "music") return onAdd(material);
    setBeingAdded(material);
    await Promise.allSettled([onAdd(material), pause(SHORTEST_ADD_MS)]);
    setBeingAdded(undefined);
  }
  const [previewed, setPreviewed] = useState<Material>();
  /** The previewed material from the latest list: after a reload, its files may have new addresses. */
  const fresh = all.find(({ work }) => work.key === previewed?.work.key) ?? previewed;
  return (
    <View style={[styles.panel, style]}>
      <LinearGradient
        style={StyleSheet.absoluteFill}
        colors={["#1D2028", colors.well, colors.field]}
        locations={[0, 0.3, 1]}
      />
      <PrimaryTabs
        style={styles.tabs}
        tabs={tabs}
        value={tab}
        onChange={(next) => {
          if (next === tab) return;
          setTab(next);
          curtain.run();
        }}
      />
      {tab !== "audio" && (
        <SecondaryTabs<SubTab>
          style={styles.subTabs}
          tabs={offered[tab]}
          value={subTabOf(tab)}
          onChange={(next) => {
            if (next === shown) return;
            setChosen({ ...chosen, [tab]: next });
            curtain.run();
          }}
        />
      )}
      <View style={styles.lists}>
        <MaterialList
          key={shown}
          materials={all}
          list={list}
          {...(tab === "audio" && {
            header: <ImportCard onPress={onImportMusic} />,
            hint: t("choreograph.sidebar.dragHint"),
          })}
          beingAdded={beingAdded}
          drag={drag}
          onPreview={(material) => {
            onOpenMaterialPreview();
            setPreviewed(material);
          }}
          onAdd={(material) => void add(material)}
          onDelete={onDeleteMusic}
        />
        {curtain.isRunning && <LoadingState style={styles.curtain} />}
      </View>
      <View style={styles.edge} />
      <MaterialPreviewModal material={fresh} onRefused={() => list?.reload()} onClose={() => setPreviewed(undefined)} />
    </View>
  );
}

const useStyles = designStyles({
  panel: { borderTopRightRadius: 20, overflow: "hidden" },
  tabs: { height: 63, alignItems: "center", paddingHorizontal: 24, borderBottomWidth: 1, borderColor: colors.raised },
  subTabs: { height: 40, marginTop: 16, marginHorizontal: 24, borderWidth: 0, backgroundColor: "#0E1016" },
  lists: { flex: 1 },
  curtain: {
    ...StyleSheet.absoluteFill,
    paddingBottom: 88,
    backgroundColor: colors.well,
    pointerEvents: "none",
  },
  // The light line at the top of the panel. On the left, the line extends beyond the screen.
  edge: {
    position: "absolute",
    left: -2,
    right: 0,
    top: 0,
    height: 60,
    borderTopWidth: 1,
    borderTopRightRadius: 20,
    borderColor: "#F5F5F51F",
    pointerEvents: "none",
  },
});
