export enum PlayerModuleEventType {
  /** Experience was gained. */
  ExpUpdate = 0,
  LevelUp = 1,
  VipExpUpdate = 2,
  VipLevelUpdate = 3,
  /** [card, values of whoever asked]: another player's card. */
  onPublicPlayerInfoR = 4,
  /** [list of base records, values of the request] */
  onMutilPublicPlayerInfoR = 5,
  /** [reply, values of whoever asked]: another player's team with all that it wears. */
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
}
