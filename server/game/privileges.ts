import type { Player } from './Player';

/** What a player has more of than others, as long as a card of his is valid. */
export interface Privileges {
  /** Seconds until his pot is full. */
  readonly room: number;
  /** Thousandths of the coins that come into it. */
  readonly coins: number;
  /** Tries at the dreams on a day. */
  readonly dreams: number;
  /** Items that also come into his pot, one every 48 minutes: the tries of a board, while it runs. */
  readonly finds: readonly number[];
}

/** Whoever grants some adds himself. They are asked for those of now or, in server seconds, of an earlier day. */
export const grants: ((player: Player, at: number) => readonly Partial<Privileges>[])[] = [];

export function privilegesOf(player: Player, at = player.world.now): Privileges {
  const all = grants.flatMap((grant) => grant(player, at));
  const sum = (name: 'room' | 'coins' | 'dreams') => all.reduce((total, one) => total + (one[name] ?? 0), 0);
  return {
    room: sum('room'),
    coins: sum('coins'),
    dreams: sum('dreams'),
    finds: all.flatMap(({ finds = [] }) => finds),
  };
}

/** What must be settled by the old ones, and what the client must be told of the new ones. */
export const privilegeWatchers: { settle?(player: Player): void; tell?(player: Player): void }[] = [];

export function changePrivileges(player: Player, change: () => void): void {
  for (const { settle } of privilegeWatchers) settle?.(player);
  change();
  for (const { tell } of privilegeWatchers) tell?.(player);
}
