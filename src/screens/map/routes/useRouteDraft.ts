import { useState } from "react";

import { placeInRoute, poseOf, type RobotTask, routesOf, stationNameOf, stationsOf } from "../tasks/robotTask";

/** A guide point in one of the two lists of the editor. */
export type RoutePoint = { key: string; name: string; place?: ReturnType<typeof poseOf> };

/**
 * The route that is being edited. A stored route is copied only once, so that a later list of tasks does not undo the
 * changes of the user.
 */
export function useRouteDraft(tasks: RobotTask[] | undefined, edited?: string) {
  const [chosen, setChosen] = useState<RoutePoint[]>();
  if (!chosen && tasks) {
    const old = edited === undefined ? undefined : routesOf(tasks).find(({ name }) => name === edited);
    const goals = [...(old?.goals ?? [])].sort((a, b) => placeInRoute(a) - placeInRoute(b));
    // A stored route may contain a guide point twice, so its name is no unique key.
    setChosen(goals.map((goal, i) => ({ key: `${i}/`, name: stationNameOf(goal), place: poseOf(goal) })));
  }
  const route = chosen ?? [];
  const available = stationsOf(tasks ?? []).map(({ name, goals }): RoutePoint => ({
    key: name,
    name,
    place: poseOf(goals[0]),
  }));
  const isChosen = ({ name }: RoutePoint) => route.some((point) => point.name === name);
  return {
    route,
    available,
    free: available.filter((point) => !isChosen(point)).length,
    isChosen,
    add: (point: RoutePoint) => !isChosen(point) && setChosen([...route, point]),
    remove: (point: RoutePoint) => setChosen(route.filter((other) => other !== point)),
    reorder: setChosen,
  };
}
