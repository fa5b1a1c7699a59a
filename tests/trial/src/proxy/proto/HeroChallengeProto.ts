import { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { message, optional, repeated } from '#runtime/codec/wire/message';

export const protocolId = 200;

const neighbourReply = {
  err: optional(1, 'uint32'),
  neighbour: optional(2, () => Neighbour_HeroChallenge_S2C),
};

/** A neighbour, as the player sees them. */
export class Neighbour_HeroChallenge_S2C extends message({
  baseInfo: optional(1, () => BaseInfo_GameDef_S2C),
  /** Their last fight, and whether the player has won it. */
  battleUuid: optional(2, 'string'),
  hasWon: optional(3, 'bool'),
  /** Whether the player has sent them a gift today. */
  hasGift: optional(4, 'bool'),
}) {}

export class GetNeighbours_HeroChallenge_C2S extends message({}) {}

export class GetNeighboursR_HeroChallenge_S2C extends message({
  err: optional(1, 'uint32'),
  neighbours: repeated(2, () => Neighbour_HeroChallenge_S2C),
}) {}

/** The battle comes as a push of its own. */
export class Challenge_HeroChallenge_C2S extends message({ playerId: optional(1, 'uint64') }) {}

export class ChallengeR_HeroChallenge_S2C extends message(neighbourReply) {}

export class SendGift_HeroChallenge_C2S extends message({ playerId: optional(1, 'uint64') }) {}

export class SendGiftR_HeroChallenge_S2C extends message(neighbourReply) {}

/** Sent to a player whom a neighbour has challenged. */
export class NeighbourP_HeroChallenge_S2C extends message({
  neighbour: optional(1, () => Neighbour_HeroChallenge_S2C),
}) {}
