import { keepPreviousData, useQuery } from "@tanstack/react-query";
import { useState } from "react";

import {
  type ProductLine,
  productLines,
  resolveProductLineFromAccid,
  resolveRobotTypeFromAccid,
} from "@/core/robotTypes";
import { useRobotStore } from "@/robot-link";
import { useLocaleStore } from "@/texts";

import { fetchTutorialList, resolveTutorialLanguage } from "../tutorialApi";
import { rowsOf } from "./tutorialRows";

type Choice = {
  /** By default, the line of the connected or selected robot. */
  line?: ProductLine;
  category: string;
  search: string;
};

/** While another list is loading, the previous rows stay, as far as they match the new choice. */
export function useTutorialList({ line: chosenLine, category, search }: Choice) {
  const ownType = useRobotStore(({ robot }) => resolveRobotTypeFromAccid(robot.accid));
  const ownLine = resolveProductLineFromAccid(ownType);
  const line = chosenLine ?? ownLine;
  const robotType = line === ownLine ? ownType : productLines[line].type;
  const lang = resolveTutorialLanguage(useLocaleStore(({ locale }) => locale));
  const queryKey = ["tutorial-list", robotType, category, lang];
  const { data, isError, isFetching, refetch } = useQuery({
    queryKey,
    queryFn: ({ signal }) => fetchTutorialList({ robotType, category, lang, signal }),
    placeholderData: keepPreviousData,
  });
  /**
   * The choice whose list the user has pulled down to refresh it. If the user selects something else meanwhile, that
   * list is loaded as usual.
   */
  const [refreshed, setRefreshed] = useState<string>();
  const choice = queryKey.join();
  const isRefreshing = refreshed === choice;
  return {
    robotType,
    rows: rowsOf(data ?? [], line, search),
    /** The latest request has failed. */
    hasFailed: isError,
    /** A list was loaded. It may be empty. */
    isKnown: !!data,
    isLoading: isFetching && !isRefreshing,
    isRefreshing,
    refresh: () => {
      setRefreshed(choice);
      void refetch().finally(() => setRefreshed((newest) => (newest === choice ? undefined : newest)));
    },
  };
}
