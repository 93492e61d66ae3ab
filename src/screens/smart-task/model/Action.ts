import type { Params } from "./params";

/** A kind of action that has its own settings. */
export type Action<Config> = {
  /** The title of the action's cards. Titles and details are stored in Chinese. */
  title: string;
  detailsOf(config: Config): string[];
  /** Reads the settings from the details of a card. Missing details get their default value. */
  configIn(details: string[]): Config;
  /** Missing if the robot does not support the action yet. The app then shows it as "coming soon". */
  node?: {
    /** The robot's name for the action. */
    type: string;
    paramsOf(details: string[]): Params;
    /** Returns undefined if the node is another action that has the same `type` on the robot. */
    detailsIn(params: Params): string[] | undefined;
  };
};
