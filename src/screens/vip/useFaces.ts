import { useEffect, useEffectEvent, useState } from "react";
import { create } from "zustand";

import { useFlow } from "@/core/flow";
import { isRecord } from "@/core/fromOutside";
import { toastApi } from "@/core/overlays/toastApi";
import { useFlows } from "@/core/useFlows";
import { useWhile } from "@/core/useWhile";
import { robotApi, useRobotStore } from "@/robot-link";
import { Refusal } from "@/screens/map/answers";
import { i18n } from "@/texts";

import { replacePerson, resumeReplacements } from "./replacePerson";
import { readPeople, requireSuccess, type VipPerson } from "./faces";
import { formOf, type VipFormValues } from "./formRules";

/**
 * Counts the changes that the robot has made or refused. An open list is read again whenever this changes: a change may
 * finish after its screen was closed, and a refused one may be about a guest whom another tablet has deleted.
 */
const useChanges = create(() => ({ count: 0 }));
const countChange = () => useChanges.setState(({ count }) => ({ count: count + 1 }));
const followChange = (change: Promise<unknown>) =>
  void change.then(countChange, (error) => {
    console.warn("[vip] not changed", error);
    if (!(error instanceof Refusal)) return;
    toastApi.error(error.message || i18n.t("common.operationFailed"));
    countChange();
  });

/**
 * Call this when the app starts: it may have been closed after a guest was deleted, and before they were added again.
 */
export const restoreGuests = () => void resumeReplacements().then((changes) => changes.forEach(followChange));

/**
 * The guests whose faces the robot `accid` knows. The robot keeps them in a group, and every request needs the id of
 * that group.
 */
export function useFaces(accid: string) {
  const isConnected = useRobotStore(({ robot }) => robot.isConnected);
  const [group, setGroup] = useState<unknown>();
  const [people, setPeople] = useState<VipPerson[]>([]);
  const begin = useFlows();

  /** Each answer replaces the previous list. */
  const load = (group_id: unknown) =>
    begin(async (step) => {
      setPeople(await step(readPeople(robotApi.boundTo(step), group_id)));
    });

  const opening = useFlow(async (step) => {
    const { data } = await step(requireSuccess(robotApi.boundTo(step).requestGetOrCreateGroup(accid)));
    const id = (isRecord(data) ? data.default_group_id : undefined) ?? undefined;
    setGroup(id);
    if (id !== undefined) load(id);
  });
  useWhile(isConnected, opening);

  const changes = useChanges(({ count }) => count);
  const follow = useEffectEvent(() => group !== undefined && load(group));
  useEffect(() => void follow(), [changes]);

  function change(request: (group_id: unknown) => Promise<unknown>) {
    if (group === undefined) return console.warn("[vip] the robot has no group for faces");
    followChange(request(group));
  }
  /** The guest as the robot knows them by now, unless another tablet has deleted them. */
  const find = async (group_id: unknown, { person_id }: VipPerson) =>
    (await readPeople(robotApi, group_id)).find((each) => each.person_id === person_id);
  const forget = (group_id: unknown, { person_id }: VipPerson) =>
    requireSuccess(robotApi.requestDeletePerson({ person_id, group_id }));

  return {
    people,
    canAdd: group !== undefined,
    add: ({ person_name, image, job, gender }: VipFormValues) =>
      change((group_id) => requireSuccess(robotApi.requestAddPerson({ person_name, image, job, gender, group_id }))),
    /** `person` is the guest as the user has seen them. What another tablet has changed since is kept. */
    edit: (person: VipPerson, values: VipFormValues) =>
      change(async (group_id) => {
        const now = await find(group_id, person);
        if (!now) throw new Refusal();
        const seen = formOf(person);
        const changes = Object.entries(values).filter(([field, value]) => value !== seen[field as keyof VipFormValues]);
        const edited = { person_id: now.person_id, ...formOf(now), ...Object.fromEntries(changes), group_id };
        if (edited.image === now.face_image) return requireSuccess(robotApi.requestUpdatePerson(edited));
        // The robot accepts another picture only for a new person.
        change(() => forget(group_id, now));
        return replacePerson(edited, now.face_image);
      }),
    /** Deletes a guest, unless another tablet has changed them since the user has seen them. */
    remove: (person: VipPerson) =>
      change(async (group_id) => {
        const now = await find(group_id, person);
        if (now && now.updated_at !== person.updated_at) throw new Refusal(i18n.t("common.changedMeanwhile"));
        if (now) await forget(group_id, now);
      }),
  };
}
