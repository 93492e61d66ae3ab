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
import { filterTutorials } from "./tutorialRows";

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
  const { data, isError, isFetching, isPlaceholderData, refetch } = useQuery({
    queryKey,
    queryFn: ({ signal }) => fetchTutorialList({ robotType, category, lang, signal }),
    placeholderData: keepPreviousData,
  });
  const [isRefreshing, setIsRefreshing] = useState(false);
  return {
    robotType,
    rows: filterTutorials(data ?? [], line, search),
    /** The latest request has failed. */
    hasFailed: isError,
    /** A list was loaded. It may be empty. */
    isKnown: !!data,
    /** The list for this product line, category and search is loading for the first time. */
    isLoading: isFetching && (!data || isPlaceholderData),
    isRefreshing,
    refresh: () => {
      setIsRefreshing(true);
      void refetch().finally(() => setIsRefreshing(false));
    },
  };
}
