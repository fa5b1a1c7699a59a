import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { PublicPlayerInfo_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';

interface Guild {
  /** Of the player's own; nothing without one. */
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
  /** Opens a letter to the player. */
  write(player: BaseInfo_GameDef_S2C): void;
}

interface Pets {
  /** What pets work for. */
  readonly workReward: readonly [type: number, code: number];
  /** Of the signed-in player; nothing for the free. */
  master(): number | undefined;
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
 * What binds players to each other, for their cards. Each feature puts itself in; until then its part of the cards
 * doesn't show. Changes come as `TiesUpdate` of the player store.
 */
export const playerTies: Ties = {};
