import type { RobotState } from "../state";

export type Data = Record<string, any>;

/** The robot as its commands and web services see it. */
export type Body = {
  state: RobotState;
  /** Changes the state and reports it. */
  change(fields: Partial<RobotState>): void;
  /** Tells everybody who is connected. */
  say(title: string, data: Data, guid?: string): void;
};

/** Does what was asked and gives the reply's data; nothing means that no reply is sent. */
export type Command = (data: Data, robot: Body) => Data | undefined | Promise<Data | undefined>;
export type Commands = Record<string, Command>;

export const done = { result: "success" };
export const refused = (message: string) => ({ result: "fail", message });
