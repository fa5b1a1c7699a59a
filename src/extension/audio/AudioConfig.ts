/** The sounds of the interface, by the names of their files. */
export const AudioConfig = {
  Close_View: 'Close_View',
  Open_View: 'Open_View',
  UI_Click_1: 'UI_Click1',
  UI_Click_2: 'UI_Click2',
  UI_Reward_Get: 'UI_Reward_Get',
  UI_Leve_Up: 'UI_Leve_Up',
  UI_Equip: 'UI_Equip',
  UI_Reward_Preview: 'UI_Reward_Preview',
  UI_Switch: 'UI_Switch',
  UI_RollToy: 'UI_RollToy',
  UI_Recruit: 'UI_Recruit',
  UI_DigCrystal: 'UI_DigCrystal',
  UI_GetHero: 'UI_GetHero',
  UI_HeroUpSection: 'UI_HeroUpSection',
  Battle_Win: 'Battle_Win',
  Battle_Fail: 'Battle_Fail',
} as const;

/** Nobody hears more of a fight at once. */
export const MOST_AT_ONCE = 3;

/** What fights sound like besides the blows and spells, which the skills' own data name. */
export const FightSound = {
  /** Coins take off to their counter. */
  Coin: 'Battle_Coin',
  /** Somebody large comes down. */
  Land: 'Battle_Land',
  /** The player's own finger. */
  Tap: 'Battle_Tap',
} as const;

/** At the pond. They are heard a thousand times. */
export const PondSound = {
  /** The rod swings, and a moment later the float falls into the water. */
  Cast: 'Pond_Cast',
  Bite: 'Pond_Bite',
  Catch: 'Pond_Catch',
  /** The line has broken, or it was faster. */
  Lost: 'Pond_Lost',
} as const;
