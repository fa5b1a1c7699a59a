/** Names of the screens that slide side by side, from left to right. */
export const mainScreens = [
  'HangUpView',
  'HeroMainView',
  'HeroEquipMainView',
  'CrystalTowerMainView',
  'BagView',
  'CommonEntranceView',
  'ChampionView',
  'SeasonArenaMainView',
  'TrialBossMainView',
  'DailyFortressMainView',
  'CanyonMainView',
  'CanyonBattleView',
  'MinePreView',
  'MineClearanceView',
  'QualifyingMainView',
  'QualifyHonourRankView',
];

/** Adds a main screen at the right end. */
export function addMainScreen(name: string): void {
  if (!mainScreens.includes(name)) mainScreens.push(name);
}
