import type { Role } from '../../accounts/Account';
import type { World } from '../World';

/** One game server, or with `server: undefined` all of them together. */
export interface Realm {
  readonly world: World;
  readonly server: number | undefined;
}

/** Whoever has a name: one who plays, is away, or is played by the server. */
export interface Person extends Realm {
  /** What others may look at. Only its own player's requests change it; `seenDt` tells when he was last seen. */
  readonly role: Role;
  readonly isOnline: boolean;
}
