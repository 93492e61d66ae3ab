import type { RobotState } from "../state";

export type Data = Record<string, any>;

/** The robot as its parts and web services see it. */
export type Body = {
  state: RobotState;
  /** Changes the state and reports it. */
  change(fields: Partial<RobotState>): void;
  /** Hears of each change before it is reported: how one part follows another. */
  onChange(listener: (fields: Partial<RobotState>) => void): void;
  /** Tells everybody who is connected. */
  say(title: string, data: Data, guid?: string): void;
};

/** Does what was asked and gives the reply's data; nothing means that no reply is sent. */
export type Command = (data: Data) => Data | undefined | Promise<Data | undefined>;
export type Commands = Record<string, Command>;

/** What a part can do; its state stands beside it, and `state.ts` puts all of it together. */
export type Part = { commands: Commands };

export const done = { result: "success" };
export const refused = (message: string) => ({ result: "fail", message });
