import { ACTIVITY_ENTRANCE } from '#core/constant/ClientEnum';
import { Dictionary } from '#runtime/Dictionary';

/** Red dots with numbers below those of the activities. A new or removed name changes all numbers after it. */
const namesBeforeActivities = [
  // Heroes, the summoner, the handbook of heroes
  'Hero_Upgrade_And_Upsection_Formation',
  'Hero_Formation_Right_Top',
  'Hero_Upstar',
  'Hero_Put_On',
  'Hero_Bag_Entrance',
  'Hero_Chip_Compound',
  'Summoner_Upgrade_And_Upsection',
  'Summoner_Right_Top',
  'Summoner_Destiny_Active',
  'Summoner_Skin',
  'Handbook_Hero_Reward',
  // Tasks, equipment
  'Task_Main',
  'Task_Daily',
  'Task_SecondAchievemen',
  'Task_Weekly',
  'Equip_Main',
  // Arrows at activities and entrances, shop, honour, adventure
  'Limit_Activities',
  'Entrance_Arrow',
  'Entrance_Arrow_Left',
  'Act5_Entrance',
  'SHOP_ShopTypeRefresh',
  'Act_Honor_Entrance',
  'Adventure_Chapter_Pass_Reward',
  // World king, the entrances of battles
  'World_King',
  'World_King_Level_Reward',
  'World_King_Level_Reward_Tab',
  'PVP_Play',
  'PVE_Play',
  // Friends
  'Friend',
  'Friend_Request',
  'Friend_Gift',
  'Friend_Can',
  'Friend_Record',
  // Fashion
  'Fashion',
  'Fashion_Role',
  'Fashion_Hero',
  'Fashion_Activate',
  'Fashion_Upgrade',
  'Fashion_Upstar',
  'Fashion_HandBook',
  'Fashion_Gift',
  // Role skills, horses
  'RoleSkill',
  'RoleSkill_Upgrade',
  'Horse',
  'Horse_Upgrade',
  'Horse_Activate',
  'Horse_HandBook',
  'Horse_UpStar',
  'Horse_SkillActive',
  'Horse_FleetCanUp',
  // Race tower, downtown, crystal tower
  'RaceTower',
  'Downtown',
  'CrystalTower',
  // The bottom menu, season arena
  'AdvtureMenu',
  'CampaignMenu',
  'CrystalMenu',
  'EquipmentMenu',
  'GuildMenu',
  'HeroMenu',
  'LivingRoomMenu',
  'seasonArena',
  // Recruiting, the bag
  'GashaponAndTormaker',
  'gashapon',
  'gashapon1',
  'gashapon10',
  'bagEntryRedpoint',
  'bagItemRedpoint',
  'bagToyRedpoint',
  // The handbook of collections
  'handBookEntryRedpoint',
  'handBookRewardRedpoint',
  'handBookHero',
  'handBookArtifact',
  'handBookSkin',
  'handBookSkin_Summoner',
  'handBookSkin_Hero',
  'handBookMagic',
  // Bosses, toy maker, hang-up
  'trailBoss',
  'ServerBoss',
  'toyMakerCommonRedpoint',
  'toyMakerSeniorRedpoint',
  'toyMakerGradeRewardRedpoint',
  'toyMakerGradeRewardRedpoint_new',
  'Hangup',
  'HangupAchievementRewards',
  'HangupLeftBottomBtn',
  // Mail, guild
  'MailMain',
  'GuildMain',
  'GuildManager',
  'GuildSignIn',
  'GuildApply',
  'GuildBoss',
  'GuildSkill',
  'GuildWarriorSkill',
  'GuildEnchanterSkill',
  'GuildAssassinatorSkill',
  'GuildPastorSkill',
  'GuildAssistorSkill',
  'GuildShooterSkill',
  'GuildWar',
  'GuildWarEntrance',
  'GuildWarApply',
  'GuildJuniorTab',
  'GuildSuperiorTab',
  'GuildIconCreationTab',
  'GuildAvatarCreationTab',
  // Transforms
  'GuildTransformEntrance',
  'EnergyTransform',
  'MagicalTransform',
  'IsOneMagicalCanTransform',
  'MagicalTransformMainViewArrow',
  'MagicalTransformSelectViewTab',
  'ToyTransform',
  'HeroTransform',
  // Champion tower, fortress, friend pets, canyon
  'Champion',
  'ChampionChallengeTimes',
  'DailyFortress',
  'FriendPet',
  'FriendPetArrest',
  'FriendPetInteract',
  'FriendPetGrab',
  'FriendPetWorkReward',
  'FriendPetWorkTimeMax',
  'FriendPetBroadcastReward',
  'FriendPetNewMail',
  'Canyon',
] as const;

/** Red dots with numbers above those of the activities. */
const namesAfterActivities = [
  // Festivals, community, live streams
  'ACT_MIDAUTUMN_ENTRANCE',
  'ACT_LANTERN_ENTRANCE',
  'ACT_340',
  'MIDAUTUMN_STORE',
  'ACT_122_REDPOINT',
  'ACT_1122_REDPOINT',
  'ACT_344_REDPOINT',
  'ACT_249_REDPOINT',
  'COMMUNITY_WELFARE_ENTRANCE',
  'COMMUNITY_WELFARE_SIGN',
  'COMMUNITY_WELFARE_TASK',
  'LIVE_STEAM_ENTRANCE',
  'LIVE_STEAM_ONCE',
  // Arenas, the player card, qualifying, abyss maze
  'ArenaMain',
  'ServerArena',
  'HANGUP_PLAYER',
  'PLAYER_AVATAR',
  'PLAYER_AVATAR_HERO',
  'PLAYER_AVATAR_HEROSKIN',
  'PLAYER_AVATAR_SUMMONERSKIN',
  'Qualifying',
  'QualifyingRewardEntrance',
  'QualifyingDailyChallengeReward',
  'QualifyingHLevelReward',
  'QualifyingChallengeTimes',
  'QualifyingHangUpRewardReward',
  'AbyssMaze',
  // Fishing
  'Fishing_Entrance',
  'FishingRodTask',
  'FishingHookTask',
  'FishingLineTask',
  'FishingFloatTask',
  'FishingDailyTask',
  'FishingBoxProgressUpgrade1',
  'FishingBoxProgressUpgrade2',
  'FishingNewGround',
  'FishingLevelUpgrade',
  'FishingHandBookEntrance',
  'FishingHandBookEntranceNew',
  'FishingNewBait',
  'FishingPowerFull',
  'FishingHasFish',
  'FishingNewBoxFish',
  'FishTankEntrance',
  'FishTankType1',
  'FishTankType2',
  'FishTankType3',
  'FishTankType4',
  // The host's collection, phone binding
  'TouTiaoCollect',
  'BindPhone1',
] as const;

type Named = Readonly<
  Record<(typeof namesBeforeActivities)[number] | (typeof namesAfterActivities)[number], number>
>;

/** Assigns the numbers of the red dots, from 1. Elsewhere 0 stands for "no dot". */
class NoticeIds {
  static __id__ = 0;
  private static readonly _store = new Dictionary<number, string>();

  /** Dots of the activities' entrances, by `ACTIVITY_ENTRANCE`. Index 0 stands for all entrances together. */
  static readonly ACTIVITY_ERANCE: number[] = [];
  /** Dots of activities by code, added by `makeActivityType`. Index 0 stands for all activities together. */
  static readonly ALL_ACTIVITY: number[] = [];

  static getId(label: string): number {
    NoticeIds.__id__++;
    NoticeIds._store.add(NoticeIds.__id__, label);
    return NoticeIds.__id__;
  }

  /** For logs. */
  static getName(id: number): string | undefined {
    return NoticeIds._store.getValue(id);
  }

  static makeActivityType(code: number): number {
    NoticeIds.ALL_ACTIVITY[code] ??= NoticeIds.getId(`ALL_ACTIVITY_${code}`);
    return NoticeIds.ALL_ACTIVITY[code];
  }
}

function assignIds(names: readonly string[]): object {
  return Object.fromEntries(names.map((name) => [name, NoticeIds.getId(name)]));
}

function assignActivityIds(): void {
  NoticeIds.ACTIVITY_ERANCE.push(NoticeIds.getId('ACTIVITY_ERANCE'));
  for (let entrance = 1; ACTIVITY_ENTRANCE[entrance]; entrance++) {
    NoticeIds.ACTIVITY_ERANCE.push(NoticeIds.getId(`ACTIVITY_ENTRANCE.${entrance}`));
  }
  NoticeIds.ALL_ACTIVITY.push(NoticeIds.getId('ALL_ACTIVITY'));
}

Object.assign(NoticeIds, assignIds(namesBeforeActivities));
assignActivityIds();
Object.assign(NoticeIds, assignIds(namesAfterActivities));

/** Numbers of all red dots, by name: `NoticeType.Task_Main`. */
export const NoticeType = NoticeIds as typeof NoticeIds & Named;
