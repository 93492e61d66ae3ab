import { type GenerateRecord, isListUnchanged, isRecordEqual, isUnderWay } from "./GenerateRecord";

/** The tasks with the one that is shown. */
export type RecordList = {
  records: GenerateRecord[];
  selectedId?: string;
  /** So often the selection has moved by itself. */
  moves: number;
  /** A question about the selected one is open: what the user sees below must not become another one. */
  isAsked: boolean;
};

export const emptyList: RecordList = { records: [], moves: 0, isAsked: false };

function selectFirst(list: RecordList): RecordList {
  const first = list.records[0]?.task_id;
  return first === list.selectedId ? list : { ...list, selectedId: first, moves: list.moves + 1 };
}

/** The known record, if the new one says nothing else. */
const merge = (known: GenerateRecord | undefined, record: GenerateRecord) =>
  known && isRecordEqual(known, record) && known.actionTxtUrl === record.actionTxtUrl ? known : record;

/** What a load has brought. Only a list that has changed takes the selection back to its beginning. */
export function withLoaded(list: RecordList, loaded: GenerateRecord[]): RecordList {
  const known = new Map(list.records.map((record) => [record.task_id, record]));
  const next = { ...list, records: loaded.map((record) => merge(known.get(record.task_id), record)) };
  if (isListUnchanged(list.records, next.records)) return next;
  const isHeld = list.isAsked && next.records.some(({ task_id }) => task_id === list.selectedId);
  return isHeld ? next : selectFirst({ ...next, isAsked: false });
}

/**
 * The service's list without what it does not know yet: `ended` are the tasks that have ended, and nothing for those
 * that were deleted.
 */
export const upToDate = (records: GenerateRecord[], ended: Map<string, GenerateRecord | undefined>) =>
  records.flatMap((record) => {
    if (!ended.has(record.task_id)) return [record];
    const known = ended.get(record.task_id);
    return known ? [isUnderWay(record) ? known : record] : [];
  });

/** One of them is as this one tells by now. */
export const withRecord = (list: RecordList, record: GenerateRecord): RecordList => ({
  ...list,
  records: list.records.map((known) => (known.task_id === record.task_id ? merge(known, record) : known)),
});

export function withoutRecord(list: RecordList, id: string): RecordList {
  const next = { ...list, records: list.records.filter(({ task_id }) => task_id !== id) };
  return list.selectedId === id ? selectFirst(next) : next;
}
