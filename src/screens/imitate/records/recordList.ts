import { type GenerateRecord, isListUnchanged, isRecordEqual, isUnderWay } from "./GenerateRecord";

/** The tasks, and which one is selected. */
export type RecordList = {
  records: GenerateRecord[];
  selectedId?: string;
  /** How many times the selection has moved by itself. */
  moves: number;
  /** True while a dialog about the selected task is open: the selection must not move then. */
  isAsked: boolean;
};

export const emptyList: RecordList = { records: [], moves: 0, isAsked: false };

function selectFirst(list: RecordList): RecordList {
  const first = list.records[0]?.task_id;
  return first === list.selectedId ? list : { ...list, selectedId: first, moves: list.moves + 1 };
}

/** Keeps the known record if nothing has changed, not even an address. */
function merge(known: GenerateRecord | undefined, record: GenerateRecord) {
  const hasSameFiles = known?.actionTxtUrl === record.actionTxtUrl && known?.video === record.video;
  return known && hasSameFiles && isRecordEqual(known, record) ? known : record;
}

/** Takes over a loaded list. The selection only moves to the first task if the list has changed. */
export function withLoaded(list: RecordList, loaded: GenerateRecord[]): RecordList {
  const known = new Map(list.records.map((record) => [record.task_id, record]));
  const next = { ...list, records: loaded.map((record) => merge(known.get(record.task_id), record)) };
  if (isListUnchanged(list.records, next.records)) return next;
  const isHeld = list.isAsked && next.records.some(({ task_id }) => task_id === list.selectedId);
  return isHeld ? next : selectFirst({ ...next, isAsked: false });
}

/**
 * Corrects the service's list, which may be out of date. `ended` contains the tasks that have ended, and undefined for
 * those that were deleted.
 */
export const correctList = (records: GenerateRecord[], ended: Map<string, GenerateRecord | undefined>) =>
  records.flatMap((record) => {
    if (!ended.has(record.task_id)) return [record];
    const known = ended.get(record.task_id);
    return known ? [isUnderWay(record) ? known : record] : [];
  });

/** Replaces the record with the same id. */
export const withRecord = (list: RecordList, record: GenerateRecord): RecordList => ({
  ...list,
  records: list.records.map((known) => (known.task_id === record.task_id ? merge(known, record) : known)),
});

export function withoutRecord(list: RecordList, id: string): RecordList {
  const next = { ...list, records: list.records.filter(({ task_id }) => task_id !== id) };
  return list.selectedId === id ? selectFirst(next) : next;
}
