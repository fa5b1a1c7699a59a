import type { SavedFile } from '../storage/SavedFiles';

/** An account's role on one server, with what others see of it. Times are server time in seconds. */
export interface Role {
  id: number;
  name: string;
  /** The player has chosen the name. */
  isNamed: boolean;
  createDt: number;
  /** When its player was last heard of. */
  seenDt: number;
  level: number;
  fightCap: number;
  /** Empty: the default one. */
  avatar: string;
  frame: string;
  /** What each protocol module keeps of the role, by the module's name. */
  parts: Record<string, object>;
}

/** What the file of an account holds. */
export interface AccountRecord {
  name: string;
  /** Salt and hash. */
  password: string;
  /** Hash of the key that the last login was given. */
  session: string;
  /** The number that the account is bound to. */
  phone?: string;
  /** The servers played on, the last one first. */
  recent: number[];
  /** By the server's number. */
  roles: Record<number, Role>;
}

export interface Account {
  readonly record: AccountRecord;
  readonly file: SavedFile;
}
