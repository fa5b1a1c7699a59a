/** The console's tabs, in their order. */
export enum GMTab {
  Favourites = 0,
  Debug = 1,
  Things = 2,
  Battle = 3,
  Entrances = 4,
  Letters = 5,
}

/** A row of the console. */
export interface GMCommandVo {
  readonly caption: string;
  /** By default `Debug`. */
  readonly tab?: GMTab;
  /** The server's name for it, or one of `GMCustomCommand`. Without one it gives things. */
  readonly name?: string;
  /** What the tester types: a prompt for each text, and what usually stands there. */
  readonly fields?: readonly (readonly [prompt: string, usual?: string])[];
  /** JSON for the server, in which ${0}, ${1} … stand for the texts. */
  readonly template?: string;
  /** In place of a command of the server. */
  readonly run?: (texts: readonly string[]) => void;
}

/**
 * The commands of a feature stand in its `commands.ts`, which only the console loads:
 * `export default commands({ caption: '加公会经验', name: 'AddGuildExp', fields: [['经验', '1000']], template: '{"num": ${0}}' });`
 */
export const commands = (...rows: readonly GMCommandVo[]): readonly GMCommandVo[] => rows;
