import { isRecord, trimmedText, webAddress } from "@/core/fromOutside";

import type { HubTeachingRow } from "../cloud/rows";
import { addressOf } from "../storedFiles";
import { type DanceItem, timestampOf } from "./DanceItem";
import { formatDuration } from "./durations";
import { workKeyOf, type WorkItem } from "./WorkItem";

export function hubDanceToWorkItem(dance: DanceItem): WorkItem {
  const { id, title, duration, videoUri, videoUriList, musicClips, undescribedFiles, actionTxtUrl, hubDanceType } =
    dance;
  const isImitation = hubDanceType === "video_imitation";
  const source = isImitation ? "video_imitation" : "choreography";
  return {
    key: workKeyOf(source, id),
    id,
    source,
    name: title,
    duration,
    videoUri,
    videoUriList,
    musicClips,
    undescribedFiles,
    danceName: id,
    actionTxtUrl: isImitation ? actionTxtUrl : undefined,
  };
}

function officialFields(dance: DanceItem) {
  const { duration, videoUri, thumbnailUri: posterUri, difficulty = "", tags = [], safetyDistance } = dance;
  return { duration, videoUri, posterUri, difficulty, tags, safetyDistance };
}

export function officialDanceToWorkItem(dance: DanceItem): WorkItem {
  const { id, title: name, rc_mapping: rcMapping = id } = dance;
  return { key: workKeyOf("official", id), id, source: "official", name, rcMapping, ...officialFields(dance) };
}

export function officialActionToWorkItem(motion: DanceItem): WorkItem {
  const { id, title: motionNameEn, motionNameCn: name = motionNameEn } = motion;
  const source = "official_action";
  return { key: workKeyOf(source, id), id, source, name, motionNameEn, ...officialFields(motion) };
}

export const teachingIn = (row: HubTeachingRow) => (isRecord(row.item) ? row.item : row);

function parseManualTeachRow(row: HubTeachingRow): WorkItem | undefined {
  const item = teachingIn(row);
  const files = isRecord(row.files) ? row.files : item.files;
  const id = trimmedText(item.teaching_name);
  if (!id) return undefined;
  return {
    key: workKeyOf("manual_teach", id),
    id,
    source: "manual_teach",
    name: trimmedText(item.display_name) || id,
    duration: formatDuration(item.duration),
    videoUri: webAddress(item.video_url) ?? addressOf(files, "video.mp4"),
    teachTempFileUrl: addressOf(files, "temp_teach.csv"),
  };
}

const modifiedAt = (row: HubTeachingRow) => timestampOf(trimmedText(teachingIn(row).last_modified));

/** The taught motions, the newest first. */
export const teachingsOf = (rows: HubTeachingRow[]) =>
  [...rows].sort((a, b) => modifiedAt(b) - modifiedAt(a)).flatMap((row) => parseManualTeachRow(row) ?? []);
