import type { Player } from '../Player';

/** Bonuses that a player has while a monthly card or the like is valid. */
export interface Privileges {
  /** Additional seconds for which the pot of earnings fills. */
  readonly room: number;
  /** Additional coins in the pot, in thousandths. */
  readonly coins: number;
  /** Additional daily tries in the dreams. */
  readonly dreams: number;
  /** Codes of items that also come into the pot, one every 48 minutes, such as tries for a running activity. */
  readonly finds: readonly number[];
}

/** Functions of the modules that grant privileges. `at` is now or a time on an earlier day, in server time. */
export const grants: ((player: Player, at: number) => readonly Partial<Privileges>[])[] = [];

export function privilegesOf(player: Player, at = player.world.now): Privileges {
  const granted = grants.flatMap((grant) => grant(player, at));
  const sum = (name: 'room' | 'coins' | 'dreams') =>
    granted.reduce((total, privileges) => total + (privileges[name] ?? 0), 0);
  return {
    room: sum('room'),
    coins: sum('coins'),
    dreams: sum('dreams'),
    finds: granted.flatMap(({ finds = [] }) => finds),
  };
}

/**
 * Called before privileges change, to apply the old ones. The returned functions are called after the change, to apply the
 * new ones and notify the client.
 */
export const privilegeWatchers: ((player: Player, from?: number) => () => void)[] = [];

/** `from`: server time from which more earning time counts, such as a purchase before an absence; by default now. */
export function changePrivileges(player: Player, change: () => void, from?: number): void {
  const followUps = privilegeWatchers.map((watch) => watch(player, from));
  change();
  for (const followUp of followUps) followUp();
}
