import type { ConsoleTab } from "./ConsoleTabs";

type Start = { tab: ConsoleTab; source?: string; id?: string; href?: string };
type Params = Record<string, string | string[] | undefined>;

/** The tab that is shown first, and its selected work or task, from the parameters of the route. */
export function readInitialTab(params: Params, hasSmartTasks: boolean): Start {
  const textOf = (name: string) => {
    const value = params[name];
    return typeof value === "string" && value ? value : undefined;
  };
  if (hasSmartTasks && params.tab === "task") return { tab: "task", href: textOf("href") };
  return { tab: "dance", source: textOf("source"), id: textOf("id") };
}
