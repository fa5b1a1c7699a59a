import type { Owner } from '../part';
import type { World } from '../World';

/** One game server, or with `server: undefined` all of them together. */
export interface Realm {
  readonly world: World;
  readonly server: number | undefined;
}

/** All game servers together. */
export const everywhere = (world: World): Realm => ({ world, server: undefined });

/** A player, online or not, or a neighbour: one of the simulated players. */
export interface Person extends Realm, Owner {
  readonly isOnline: boolean;
}
