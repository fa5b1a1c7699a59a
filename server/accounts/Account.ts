import type { SavedFile } from '../storage/SavedFiles';

/** An account's role on one server, with what others see of it. Times are server time in seconds. */
export interface Role {
  id: number;
  name: string;
  /** The player has chosen the name. */
  isNamed: boolean;
  createDt: number;
  /** When the player was last online. */
  seenDt: number;
  level: number;
  fightCap: number;
  /** Empty for the default avatar. */
  avatar: string;
  frame: string;
  /** The role's saved data by module name. */
  parts: Record<string, object>;
}

/** What the file of an account holds. */
export interface AccountRecord {
  name: string;
  /** Salt and hash, as `hashPassword` writes them. */
  password: string;
  /** Hash of the session key issued by the last login. */
  session: string;
  /** Phone number bound to the account. */
  phone?: string;
  /** Game servers by last use, the latest first. */
  recent: number[];
  /** Roles by the game server's number. */
  roles: Record<number, Role>;
}

export interface Account {
  readonly record: AccountRecord;
  readonly file: SavedFile;
}
