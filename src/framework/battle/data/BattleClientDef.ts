/** Battle seconds per real second at speed 1. */
export const BATTLE_DEFAULT_TIME_SCALE = 1.2;
export const BATTLE_MAX_SPEED_RATE = 2;
export const BATTLE_BOSS_SCALE = 1.5;
export const BATTLE_NORMAL_SCALE = 1;
/** Entity of the torch in the adventure. */
export const AI_TORCH_ENTITY_ID = 1197;
/** Entity of the tower in the canyon. */
export const AI_CANYON_ENTITY_ID = 1198;
/** The torch's skill that a tap on the field triggers. */
export const AI_TORCH_ENTITY_SKILL_ID = 1000;
export const BATTLE_ENTITY_EVENT = 'BATTLE_ENTITY_EVENT';

/** Bit flags for the changed parts of an entity that must be redrawn. */
export enum BattleUpdateFlowFlag {
  POSITION = 1,
  UI_INFO = 2,
  MODLE = 4,
  BUFF = 8,
  VISIBLE = 16,
  LAYER = 32,
  COLOR = 64,
  ALL = 127,
}

export enum BattleEntityType {
  HERO = 0,
  MAGICAL = 1,
  TORCH = 2,
  SUMMONER = 3,
}

/** How a battle record is played. */
export enum BattleAIMode {
  /** Replays the server's record. */
  NONE = 0,
  /** The client simulates the battle. */
  NORMAL = 1,
  /** The client simulates the battle, and only the torch attacks. */
  GUIDE = 2,
  /** Replays the server's record, and the torch shoots as well. */
  ONLY_TORCH = 3,
}

export enum BattleCampPosType {
  None = 0,
  Left = 1,
  Right = 2,
}

/** How each side enters the field: standing there already, walking in, or dropping from above. */
export enum BattleEnterSceneType {
  Normal = 0,
  LeftStand_RightMove = 1,
  LeftMove_RightDown = 2,
  LeftMove_RightStand = 3,
  LeftMove_RightMove = 4,
  LeftStand_RightDown = 5,
}

export enum BattleUserCmdType {
  TORCH_ATTACK = 0,
  TORCH_ATTACK_CHANGED = 1,
}

export enum BattleWinWay {
  Normal = 0,
  Guide = 1,
}

export enum BattleEntityRenderStatus {
  Normal = 0,
  Die = 1,
  Dead = 2,
}
