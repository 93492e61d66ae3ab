import type { RobotState } from "../state";

export type Data = Record<string, any>;

/** The robot as its parts and web services see it. */
export type Body = {
  state: RobotState;
  /** Changes the state and reports it. */
  change(fields: Partial<RobotState>): void;
  /** Calls `listener` before each change is reported, so that a part can react to another one. */
  onChange(listener: (fields: Partial<RobotState>) => void): void;
  /** Sends a message to all connected apps. */
  say(title: string, data: Data, guid?: string): void;
};

/** Carries out a request and returns the data of the reply. Without a return value, no reply is sent. */
export type Command = (data: Data) => Data | undefined | Promise<Data | undefined>;
export type Commands = Record<string, Command>;

/** The commands of a part. Its state is in the same file, and `state.ts` combines the states of all parts. */
export type Part = { commands: Commands };

export const done = { result: "success" };
export const refused = (message: string) => ({ result: "fail", message });
