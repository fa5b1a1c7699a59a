/** Tabs of the testers' console, from left to right. */
export enum GMTab {
  Favourites = 0,
  Debug = 1,
  Things = 2,
  Battle = 3,
  Entrances = 4,
  Letters = 5,
}

/** A command in a row of the console. */
export interface GMCommandVo {
  readonly caption: string;
  /** By default `Debug`. */
  readonly tab?: GMTab;
  /** Name of a server command or of one in `GMCustomCommand`. By default the command grants rewards. */
  readonly name?: string;
  /** Text fields of the command, each with its prompt and default text. */
  readonly fields?: readonly (readonly [prompt: string, defaultText?: string])[];
  /** JSON for the server, in which ${0}, ${1} … stand for the texts of the fields. */
  readonly template?: string;
  /** Runs the command on the client, in place of the server. */
  readonly run?: (texts: readonly string[]) => void;
}

/**
 * Declares the console's commands of a feature, in its `commands.ts`, which only the console loads:
 * `export default commands({ caption: '加公会经验', name: 'AddGuildExp', fields: [['经验', '1000']], template: '{"num": ${0}}' });`
 */
export const commands = (...rows: readonly GMCommandVo[]): readonly GMCommandVo[] => rows;
