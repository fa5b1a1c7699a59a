/** The battle's clock beside the wall's, at speed 1. */
export const BATTLE_DEFAULT_TIME_SCALE = 1.2;
export const BATTLE_MAX_SPEED_RATE = 2;
export const BATTLE_BOSS_SCALE = 1.5;
export const BATTLE_NORMAL_SCALE = 1;
/** The torch of the adventure, and the tower of the canyon. */
export const AI_TORCH_ENTITY_ID = 1197;
export const AI_CANYON_ENTITY_ID = 1198;
/** What a tap on the field does. */
export const AI_TORCH_ENTITY_SKILL_ID = 1000;
export const BATTLE_ENTITY_EVENT = 'BATTLE_ENTITY_EVENT';

/** What of an entity has changed, for whoever draws it. */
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

/** How a record is played. */
export enum BattleAIMode {
  /** As the server tells it. */
  NONE = 0,
  /** The client fights it out. */
  NORMAL = 1,
  /** The client, but only the torch attacks. */
  GUIDE = 2,
  /** As the server tells it, and the torch shoots along. */
  ONLY_TORCH = 3,
}

export enum BattleCampPosType {
  None = 0,
  Left = 1,
  Right = 2,
}

/** Who stands there already, and who comes in from where. */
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
