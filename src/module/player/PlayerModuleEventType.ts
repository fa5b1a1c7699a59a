import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type {
  GetPublicPlayerDetailInfoR_PlayerInfo_S2C,
  GetPublicPlayerMasterR_PlayerInfo_S2C,
  GetPublicPlayerMastersR_PlayerInfo_S2C,
  LevelUpRewardP_PlayerInfo_S2C,
  PublicPlayerInfo_PlayerInfo_S2C,
} from '#proxy/proto/PlayerInfoProto';

export enum PlayerModuleEventType {
  /** Experience was gained. */
  ExpUpdate = 0,
  LevelUp = 1,
  VipExpUpdate = 2,
  VipLevelUpdate = 3,
  /** [card, values of the request]: another player's data. */
  onPublicPlayerInfoR = 4,
  /** [list of base records, values of the request] */
  onMutilPublicPlayerInfoR = 5,
  /** [reply, values of the request]: another player's team with its equipment. */
  onGetPublicPlayerDetailInfoR = 6,
  /** [reply, values of the request]: a player or, for a pet, its master. */
  onGetPublicPlayerMasterInfoR = 7,
  onGetPublicPlayerMastersRResponse = 8,
  PlayerInfoUpdate = 9,
  /** A new game day has begun. */
  OnNewDayPush = 10,
  PlayerFightUpdate = 11,
  /** [the push]: the server has raised the player's level. */
  LevelUpRewardPush = 12,
  /** [base record, first value of the request] */
  GetBasePlayerInfoRResponse = 13,
  BindPhoneStatusUpdate = 14,
  BindPhoneQualificationUpdate = 15,
  /** A friend, a blocked player or the like has come or gone. */
  TiesUpdate = 16,
}

type EventWithArguments =
  | PlayerModuleEventType.onPublicPlayerInfoR
  | PlayerModuleEventType.onMutilPublicPlayerInfoR
  | PlayerModuleEventType.onGetPublicPlayerDetailInfoR
  | PlayerModuleEventType.onGetPublicPlayerMasterInfoR
  | PlayerModuleEventType.onGetPublicPlayerMastersRResponse
  | PlayerModuleEventType.LevelUpRewardPush
  | PlayerModuleEventType.GetBasePlayerInfoRResponse;

/** Arguments of the events. `extra` are values that were passed along with the request. */
export interface PlayerEvents extends Record<Exclude<PlayerModuleEventType, EventWithArguments>, []> {
  [PlayerModuleEventType.onPublicPlayerInfoR]: [card: PublicPlayerInfo_PlayerInfo_S2C, ...extra: unknown[]];
  [PlayerModuleEventType.onMutilPublicPlayerInfoR]: [
    infos: Iterable<BaseInfo_GameDef_S2C>,
    ...extra: unknown[],
  ];
  [PlayerModuleEventType.onGetPublicPlayerDetailInfoR]: [
    details: GetPublicPlayerDetailInfoR_PlayerInfo_S2C,
    ...extra: unknown[],
  ];
  [PlayerModuleEventType.onGetPublicPlayerMasterInfoR]: [
    reply: GetPublicPlayerMasterR_PlayerInfo_S2C,
    ...extra: unknown[],
  ];
  [PlayerModuleEventType.onGetPublicPlayerMastersRResponse]: [
    reply: GetPublicPlayerMastersR_PlayerInfo_S2C,
    ...extra: unknown[],
  ];
  [PlayerModuleEventType.LevelUpRewardPush]: [news: LevelUpRewardP_PlayerInfo_S2C];
  [PlayerModuleEventType.GetBasePlayerInfoRResponse]: [
    baseInfo: BaseInfo_GameDef_S2C | undefined,
    first: unknown,
  ];
}
