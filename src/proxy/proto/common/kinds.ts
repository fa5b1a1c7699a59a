/** The kind of anything that can be given, spent or shown: the first member of (kind, code, count). */
export enum EEntityType_Common_Enum {
  Zero = 0,
  EEntityTypeMoney = 1,
  EEntityTypeExp = 2,
  EEntityTypeItem = 3,
  EEntityTypeHero = 4,
  EEntityTypePlayer = 5,
  EEntityTypeGuild = 6,
  EEntityTypeCan = 7,
  EEntityTypeEquip = 8,
  EEntityTypeHeroArtifact = 9,
  EEntityTypeRune = 10,
  EEntityTypeMagical = 11,
  EEntityTypeSummonerDerma = 12,
  EEntityTypeDerma = 13,
  EEntityTypeGuildIcon = 14,
  EEntityTypeGuildAvatar = 15,
  EEntityTypeFish = 16,
  EEntityTypeCreep = 10000,
}
export { EEntityType_Common_Enum as EntityType };

/** Quality colours. A higher number is a higher quality. */
export enum EColorType_Common_Enum {
  EColorTypeWhite = 1,
  EColorTypeGreen = 2,
  EColorTypeBlue = 3,
  EColorTypePurple = 4,
  EColorTypeOrange = 5,
  EColorTypeRed = 6,
  EColorTypeLegend = 7,
  EColorTypeDarkGold = 8,
}
export { EColorType_Common_Enum as ColorType };

/** The kind of a feature's unlock condition: the first element of the condition. */
export enum UnlockType_Common_Enum {
  Level = 0,
  VipLevel = 1,
  LevelOrVipLevel = 2,
  LevelAndVipLevel = 3,
  GuildLevel = 4,
  ChampionNum = 5,
  Task = 6,
  VipLevelTask = 7,
  HeroLevel = 8,
  ServerOpenDay = 9,
  Enable = 999,
  LevelAndServerOpenDay = 10,
  LevelAndGuildLevelAndServerOpenDay = 11,
  LevelAndGuildLevel = 12,
  RoleSectionLevel = 13,
  ServerOpenDayAndRoleSectionLevel = 14,
  HangUpSection = 15,
  Activity = 16,
}
export { UnlockType_Common_Enum as UnlockType };
