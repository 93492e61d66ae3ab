import type { Params } from "./params";

/** A kind of action with settings of its own. */
export type Action<Config> = {
  /** Of its cards. It is kept in Chinese, as are their details. */
  title: string;
  detailsOf(config: Config): string[];
  /** What a card lacks, all of it when it is new, is as it is at first. */
  configIn(details: string[]): Config;
  /** Without it, the robot cannot do it yet: it is only offered as coming soon. */
  node?: {
    /** As the robot calls it. */
    type: string;
    paramsOf(details: string[]): Params;
    /** Nothing when it is another action that the robot calls the same. */
    detailsIn(params: Params): string[] | undefined;
  };
};
