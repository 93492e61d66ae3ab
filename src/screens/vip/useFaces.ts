import { useEffect, useEffectEvent, useState } from "react";
import { create } from "zustand";

import { useFlow } from "@/core/flow";
import { isRecord } from "@/core/fromOutside";
import { useFlows } from "@/core/useFlows";
import { useWhile } from "@/core/useWhile";
import { robotApi, useRobotStore } from "@/robot-link";

import { peopleOf, requireSuccess, type VipPerson } from "./faces";
import type { VipFormValues } from "./formRules";
import { replacePerson } from "./replacePerson";

/**
 * Counts the changes that the robot has made. An open list is read again whenever this changes, since a change may
 * finish after its screen was closed.
 */
const useChanges = create(() => ({ count: 0 }));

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
      const page = { page_index: 1, page_size: 100, group_id };
      const { data } = await step(requireSuccess(robotApi.boundTo(step).requestGetFaceList(page)));
      setPeople(peopleOf(data));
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

  /** If the robot refuses, the user sees that the list has not changed. */
  function change(request: (group_id: unknown) => Promise<unknown>) {
    if (group === undefined) return console.warn("[vip] the robot has no group for faces");
    request(group).then(
      () => useChanges.setState(({ count }) => ({ count: count + 1 })),
      (error) => console.warn("[vip] not changed", error),
    );
  }
  const remove = ({ person_id }: VipPerson) =>
    change((group_id) => requireSuccess(robotApi.requestDeletePerson({ person_id, group_id })));

  return {
    people,
    canAdd: group !== undefined,
    add: ({ person_name, image, job, gender }: VipFormValues) =>
      change((group_id) => requireSuccess(robotApi.requestAddPerson({ person_name, image, job, gender, group_id }))),
    edit(person: VipPerson, { person_name, image, job, gender }: VipFormValues) {
      const edited = { person_id: person.person_id, person_name, image, job, gender };
      if (image === person.face_image)
        return change((group_id) => requireSuccess(robotApi.requestUpdatePerson({ ...edited, group_id })));
      // The robot accepts another picture only for a new person.
      remove(person);
      change((group_id) => replacePerson({ ...edited, group_id }, person.face_image));
    },
    remove,
  };
}
