/** The screens that lie side by side, from left to right. */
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

/** Lets another main screen slide in and out: it lies to the right of one that is there, by default of all. */
export function addMainScreen(name: string, after = mainScreens[mainScreens.length - 1]): void {
  if (mainScreens.includes(name)) return;
  mainScreens.splice(mainScreens.indexOf(after) + 1, 0, name);
}
