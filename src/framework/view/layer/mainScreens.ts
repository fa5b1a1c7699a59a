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

/** Adds a main screen to the right of another one, by default at the right end. */
export function addMainScreen(name: string, after = mainScreens[mainScreens.length - 1]): void {
  if (mainScreens.includes(name)) return;
  mainScreens.splice(mainScreens.indexOf(after) + 1, 0, name);
}
