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
  /** That of the connected or chosen robot unless given. */
  line?: ProductLine;
  category: string;
  search: string;
};

/** While another choice is read, the old rows stay, as far as they fit it. */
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
  /** The choice whose list was pulled down. Another one chosen meanwhile is read like any other. */
  const [refreshed, setRefreshed] = useState<string>();
  const choice = queryKey.join();
  const isRefreshing = refreshed === choice;
  return {
    robotType,
    rows: rowsOf(data ?? [], line, search),
    /** The newest read has failed. */
    hasFailed: isError,
    /** There is a list, be it an empty one. */
    isKnown: !!data,
    isLoading: isFetching && !isRefreshing,
    isRefreshing,
    refresh: () => {
      setRefreshed(choice);
      void refetch().finally(() => setRefreshed((newest) => (newest === choice ? undefined : newest)));
    },
  };
}
