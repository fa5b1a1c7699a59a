import type { Triple } from '#config/column/columns';
import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { PublicPlayerInfo_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';

interface Guild {
  /** Name of the signed-in player's guild, if there is one. */
  name(): string | undefined;
  hasMember(playerId: number): boolean;
}

interface Friends {
  has(playerId: number): boolean;
  add(playerId: number): void;
  remove(playerId: number): void;
}

interface Mail {
  isBlocked(playerId: number): boolean;
  block(playerId: number): void;
  unblock(playerId: number): void;
  /** Opens a new letter to the player. */
  write(player: BaseInfo_GameDef_S2C): void;
}

interface Pets {
  /** What pets earn for their masters. */
  readonly workReward: Triple;
  /** Id of the signed-in player's master, if there is one. */
  master(): number | undefined;
  /** Whether another player has unlocked pets. */
  isOpen(player: PublicPlayerInfo_PlayerInfo_S2C): boolean;
  rebel(): void;
  challenge(playerId: number): void;
}

interface Ties {
  guild?: Guild;
  friends?: Friends;
  mail?: Mail;
  pets?: Pets;
}

/**
 * What players' cards need from other features. Each feature sets its part; until then, the cards don't show it.
 * Changes are announced by the event `TiesUpdate` of `PlayerModule`.
 */
export const playerTies: Ties = {};
