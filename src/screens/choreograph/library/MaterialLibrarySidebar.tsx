import { LinearGradient } from "expo-linear-gradient";
import { useEffect, useState } from "react";
import { StyleSheet, View, type ViewStyle } from "react-native";

import { SecondaryTabs } from "@/content/browse/SecondaryTabs";
import type { DanceItem } from "@/content/works/DanceItem";
import { keyOf, type WorkItem } from "@/content/works/WorkItem";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { pause } from "@/core/flow";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { LoadingState } from "@/core/views/waiting/LoadingState";
import { useRobotAbilities } from "@/robot-link";
import { useTranslation } from "@/texts";

import type { Material, MaterialDrag } from "../drag/useMaterialDrag";
import type { MusicItem } from "../tracks/track";
import { type LibraryTab, LibraryTabs } from "./LibraryTabs";
import { MaterialPreviewModal, type PreviewMaterial } from "./MaterialPreviewModal";
import { MusicMaterials } from "./MusicMaterials";
import type { Materials } from "./useMaterials";
import { WorkMaterials } from "./WorkMaterials";

type MaterialLibrarySidebarProps = {
  materials: Materials;
  songs: MusicItem[];
  drag: MaterialDrag;
  onImportMusic: () => void;
  onOpenMaterialPreview: () => void;
  onAdd: (material: Material) => Promise<void>;
  onDeleteMusic: (id: string) => void;
  style: ViewStyle;
};

const officialTabs = [
  { key: "dance", labelKey: "choreograph.sidebar.tabDance" },
  { key: "action", labelKey: "choreograph.sidebar.tabAction" },
] as const;
const mineTabs = [
  { key: "choreography", labelKey: "choreograph.sidebar.secondaryChoreography" },
  { key: "video_imitation", labelKey: "choreograph.sidebar.secondaryVideoImitation" },
] as const;
type OfficialTab = (typeof officialTabs)[number]["key"];
type MineTab = (typeof mineTabs)[number]["key"];

const workOf = ({ id, title, motionNameCn, duration, videoUri, videoUriList }: DanceItem): WorkItem => ({
  ...{ key: keyOf("official", id), id, source: "official", duration, videoUri, videoUriList },
  name: motionNameCn ?? title,
});

const CURTAIN_MS = 300;
/** So long at least, the user sees that something is added. */
const SHORTEST_ADD_MS = 450;

/** Everything that can be laid on the tracks. */
export function MaterialLibrarySidebar(props: MaterialLibrarySidebarProps) {
  const { materials, songs, drag, onImportMusic, onOpenMaterialPreview, onAdd, onDeleteMusic, style } = props;
  const styles = useStyles();
  const { t } = useTranslation();
  const { learnsMotions } = useRobotAbilities();
  const [tab, setTab] = useState<LibraryTab>("official");
  const [officialTab, setOfficialTab] = useState<OfficialTab>("dance");
  const [chosenMineTab, setMineTab] = useState<MineTab>("choreography");
  const mineTab = learnsMotions ? chosenMineTab : "choreography";
  const [previewed, setPreviewed] = useState<PreviewMaterial>();
  const [deleted, setDeleted] = useState<MusicItem>();
  const [added, setAdded] = useState<Material>();
  async function add(material: Material) {
    setAdded(material);
    await Promise.allSettled([onAdd(material), pause(SHORTEST_ADD_MS)]);
    setAdded(undefined);
  }
  const [curtain, setCurtain] = useState(0);
  useEffect(() => {
    if (!curtain) return;
    const timer = setTimeout(() => setCurtain(0), CURTAIN_MS);
    return () => clearTimeout(timer);
  }, [curtain]);

  /** Another tab: a list there that could not be loaded is asked for again. */
  function turnTo(key: OfficialTab | MineTab | "audio") {
    setCurtain((count) => count + 1);
    if (key !== "audio" && materials[key].hasFailed) materials[key].reload();
  }
  const change =
    <Key extends OfficialTab | MineTab>(now: Key, set: (key: Key) => void) =>
    (key: Key) => {
      if (key === now) return;
      set(key);
      turnTo(key);
    };
  function changeTab(next: LibraryTab) {
    if (next === tab) return;
    setTab(next);
    turnTo(next === "audio" ? next : next === "official" ? officialTab : mineTab);
  }

  function preview(kind: PreviewMaterial["kind"], work: WorkItem) {
    onOpenMaterialPreview();
    setPreviewed({ kind, work });
  }
  const previewSong = ({ id, name, uri }: MusicItem) =>
    preview("audio", { key: id, id, source: "official", name, duration: "", videoUri: uri });

  const shown = tab === "official" ? officialTab : mineTab;
  /** Where the list has come anew, with the addresses that hold now. */
  const film = previewed?.kind === "video" && materials[shown].items.find(({ id }) => id === previewed.work.id);
  const materialOf = (item: DanceItem) =>
    shown === "action"
      ? ({ kind: "action", item } as const)
      : ({ kind: "dance", item, origin: tab === "official" ? "official" : "mine" } as const);
  return (
    <View style={[styles.panel, style]}>
      <LinearGradient
        style={StyleSheet.absoluteFill}
        colors={["#1D2028", colors.well, colors.field]}
        locations={[0, 0.3, 1]}
      />
      <LibraryTabs value={tab} onChange={changeTab} />
      {tab === "official" && (
        <SecondaryTabs
          style={styles.parts}
          tabs={officialTabs}
          value={officialTab}
          onChange={change(officialTab, setOfficialTab)}
        />
      )}
      {tab === "mine" && (
        <SecondaryTabs
          style={styles.parts}
          tabs={learnsMotions ? mineTabs : mineTabs.slice(0, 1)}
          value={mineTab}
          onChange={change(mineTab, setMineTab)}
        />
      )}
      <View style={styles.lists}>
        {tab === "audio" ? (
          <MusicMaterials
            songs={songs}
            drag={drag}
            onImport={onImportMusic}
            onPreview={previewSong}
            onAdd={(item) => void onAdd({ kind: "music", item })}
            onDelete={setDeleted}
          />
        ) : (
          <WorkMaterials
            key={shown}
            list={materials[shown]}
            materialOf={materialOf}
            added={added}
            drag={drag}
            onPreview={(item) => preview("video", workOf(item))}
            onAdd={(material) => void add(material)}
          />
        )}
        {curtain > 0 && <LoadingState style={styles.curtain} />}
      </View>
      <View style={styles.edge} />
      <MaterialPreviewModal
        material={film ? { kind: "video", work: workOf(film) } : previewed}
        onRefused={() => tab !== "audio" && materials[shown].reload()}
        onClose={() => setPreviewed(undefined)}
      />
      <ConfirmDialog
        isOpen={!!deleted}
        content={t("choreograph.sidebar.deleteAudioConfirm")}
        onCancel={() => setDeleted(undefined)}
        onConfirm={() => {
          if (deleted) onDeleteMusic(deleted.id);
          setDeleted(undefined);
        }}
      />
    </View>
  );
}

const useStyles = designStyles({
  panel: { borderTopRightRadius: 20, overflow: "hidden" },
  parts: { height: 40, marginTop: 16, marginHorizontal: 24, borderWidth: 0, backgroundColor: "#0E1016" },
  lists: { flex: 1 },
  curtain: {
    ...StyleSheet.absoluteFill,
    paddingBottom: 88,
    backgroundColor: colors.well,
    pointerEvents: "none",
  },
  // The upper edge catches the light; at the left it leaves the screen.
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
