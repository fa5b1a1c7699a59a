import { expect, it } from 'vitest';
import { mainTables } from '#config/mainTables';

/** Position of each table in the main file, from 1, and the weight of its rows. Exported files depend on them. */
const places: [place: number, name: string, weight: number][] = [
  [8, 'ActivityImgLO', 22],
  [15, 'AvatarLO', 39],
  [20, 'BuffResLO', 18],
  [21, 'CanyonLO', 18],
  [22, 'CanyonAchievementLO', 13],
  [24, 'CanyonLevelLO', 4],
  [25, 'ChampionLO', 38],
  [35, 'DailyFortressStageLO', 37],
  [37, 'EntranceTimeLO', 17],
  [42, 'FishLO', 40],
  [43, 'FishColorLO', 4],
  [44, 'FishEquipLO', 8],
  [45, 'FishEquipUpgradeLO', 20],
  [46, 'FishHandbookLO', 23],
  [47, 'FishHandbookRewardLO', 8],
  [48, 'FishTypeLO', 5],
  [49, 'FishingAttrDescLO', 10],
  [50, 'FishingBoxUpgradeLO', 10],
  [52, 'FishingExpLO', 17],
  [53, 'FishingGroundLO', 11],
  [58, 'FriendCansLO', 23],
  [60, 'FriendPetMailLO', 30],
  [61, 'FriendPetRecordLO', 21],
  [68, 'GuideStepLO', 25],
  [70, 'GuildDailyActNumRewardLO', 8],
  [71, 'GuildIconLO', 19],
  [74, 'GuildSkillLO', 27],
  [79, 'HangUpChapterLO', 10],
  [82, 'HeroLO', 32],
  [83, 'HeroArtifactLO', 49],
  [84, 'HeroArtifactExplainLO', 4],
  [94, 'HeroRollbackLO', 11],
  [97, 'HeroTransformLO', 17],
  [101, 'ItemLO', 43],
  [104, 'MagicalArtifactUpgradeLO', 8],
  [107, 'MagicalReformStarLO', 7],
  [108, 'MagicalSectionLO', 12],
  [109, 'MagicalSkillMapLO', 3],
  [116, 'NameLO', 13],
  [117, 'NewMagpieEventLO', 56],
  [122, 'PropertyColorLO', 32],
  [134, 'RuneLO', 19],
  [135, 'RuneSuitLO', 7],
  [139, 'ServerBossBossLO', 23],
  [142, 'ShopWorkLO', 11],
  [143, 'SkillBaseLO', 61],
  [144, 'SkillBaseInstantLO', 3],
  [146, 'StorySubLO', 15],
  [149, 'SummonerTitleLO', 12],
  [154, 'TaskLO', 49],
  [159, 'TrialBossBossLO', 24],
];

it('keeps the layout of the main file', () => {
  expect(new Set(mainTables).size, 'each table once').toBe(mainTables.length);
  expect(places.map(([place]) => [place, mainTables[place - 1].name, mainTables[place - 1].weight])).toEqual(
    places,
  );
});
