import { useState } from "react";

import { useFlow } from "@/core/flow";
import { isRecord } from "@/core/fromOutside";
import { useFlows } from "@/core/useFlows";
import { useWhile } from "@/core/useWhile";
import { robotApi, useRobotStore } from "@/robot-link";

import { peopleOf, requireFaceSuccess, type VipPerson } from "./faces";
import type { VipFormValues } from "./formRules";
import { addPersonAgain } from "./addPersonAgain";

/**
 * The guests whose faces the robot `accid` knows. The robot keeps them in a group, and every request needs the id of
 * that group.
 */
export function useFaces(accid: string) {
  const isConnected = useRobotStore(({ robot }) => robot.isConnected);
  const [group_id, setGroupId] = useState<unknown>();
  const [people, setPeople] = useState<VipPerson[]>([]);

  const listing = useFlow(async (step, group_id: unknown) => {
    const page = { page_index: 1, page_size: 100, group_id };
    const { data } = await step(requireFaceSuccess(robotApi.boundTo(step).requestGetFaceList(page)));
    setPeople(peopleOf(data));
  });
  const opening = useFlow(async (step) => {
    const { data } = await step(requireFaceSuccess(robotApi.boundTo(step).requestGetOrCreateGroup(accid)));
    const id = isRecord(data) ? data.default_group_id : undefined;
    if (id === undefined || id === null) return;
    setGroupId(id);
    listing.run(id);
  });
  useWhile(isConnected, opening);

  /** Reads the list again after a change. If the robot refuses, the user sees that the list is as before. */
  const begin = useFlows();
  const change = (reply: Promise<unknown>) =>
    void begin(async (step) => {
      await step(reply);
      listing.run(group_id);
    });
  const remove = ({ person_id }: VipPerson) =>
    change(requireFaceSuccess(robotApi.requestDeletePerson({ person_id, group_id })));

  return {
    people,
    canAdd: group_id !== undefined,
    add: ({ person_name, image, job, gender }: VipFormValues) =>
      change(requireFaceSuccess(robotApi.requestAddPerson({ person_name, image, job, gender, group_id }))),
    edit(person: VipPerson, { person_name, image, job, gender }: VipFormValues) {
      const edited = { person_id: person.person_id, person_name, image, job, gender, group_id };
      if (image === person.face_image) return change(requireFaceSuccess(robotApi.requestUpdatePerson(edited)));
      // The robot accepts another picture only for a new person.
      remove(person);
      change(addPersonAgain(edited, person.face_image));
    },
    remove,
  };
}
