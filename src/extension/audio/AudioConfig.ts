/** File names of the interface's sounds. */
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

/** Maximum number of sounds that play at once in a battle. */
export const MAX_BATTLE_SOUNDS = 3;

/** Sounds of battles, apart from those of skills, which the skills' data name. */
export const FightSound = {
  /** Coins start flying to their counter. */
  Coin: 'Battle_Coin',
  /** A large fighter lands. */
  Land: 'Battle_Land',
  /** The player taps the field. */
  Tap: 'Battle_Tap',
} as const;

/** Sounds of fishing. */
export const PondSound = {
  /** The rod swings, and a moment later the float hits the water. */
  Cast: 'Pond_Cast',
  Bite: 'Pond_Bite',
  Catch: 'Pond_Catch',
  /** The fish got away. */
  Lost: 'Pond_Lost',
} as const;
