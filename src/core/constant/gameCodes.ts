/** The hero table's column that holds the skill of each slot: the basic attack, the active skill, then the passive ones. */
export const SKILL_CODE = [
  'normalSkill',
  'actSkill',
  'posSkill1',
  'posSkill2',
  'posSkill3',
  'posSkill4',
] as const;

export enum TaskStatus {
  UNDONE = 0,
  DONE = 1,
  RECEIVE = 2,
}

/** State of an entry on an activity, offer or welfare page. */
export enum REWARD_STATUS {
  AVAILABLE = 1,
  /** Opened by the purchase of the gift before it. */
  FADE_AVAILABLE = 2,
  CANBUY = 3,
  GO_RECHARGE = 4,
  UNAVAILABLE_BUY = 5,
  UNAVAILABLE = 6,
  NEED_JUMP = 7,
  RECEIVED = 8,
  HASBUY = 9,
  NEXT_REWARD = 1000,
}

/** Tabs of the bottom menu. */
export enum BottomMenuEnum {
  CITY = 0,
  HERO = 1,
  ADVENTURE = 2,
  BAG = 3,
  GUILD = 4,
}

/** Colours of the common button. Prefabs keep the numbers. */
export enum BTN_COLOR {
  NONE = 0,
  GREEN = 1,
  YELLOW = 2,
  GRAY = 3,
  PURPLE = 4,
  BLUE = 5,
  SMALL_BROWN = 6,
  SMALL_GREY = 7,
  SMALL_GREEN = 8,
  SMALL_RED = 9,
  RED = 10,
}

/** Looks of the item cell. */
export enum BaseItemType {
  Normal = 0,
  Plus = 1,
}

/** Where the red dot sits on an icon button. */
export const BTN_ICON_NOTICE_POS = { x: 20, y: 20 } as const;

/** The entrances on the main view that lead to activities. */
export enum ACTIVITY_ENTRANCE {
  FIX = 1,
  CYCLE = 2,
  /** Merged servers. */
  HEFU = 3,
  COMMON = 4,
  COUNTDOWNACT = 5,
  COMMON2 = 6,
  COMMON3 = 7,
  COMMON4 = 8,
}

/** The feature that opens an entrance. An entrance without one is always open. */
export const ACTIVITY_ENTRANCE_MODULE: Readonly<Partial<Record<ACTIVITY_ENTRANCE, number>>> = {
  /** WonderfulActivity */
  [ACTIVITY_ENTRANCE.FIX]: 11001,
  /** TimeLimitActivity */
  [ACTIVITY_ENTRANCE.CYCLE]: 11002,
  /** NormalWonderfulActivity */
  [ACTIVITY_ENTRANCE.COMMON]: 11004,
  /** SpecWonderfulActivity */
  [ACTIVITY_ENTRANCE.COMMON2]: 11005,
};

/** The chat channels for a prefab's setting, with the numbers of the chat protocol. */
export enum CHAT_CHANNEL {
  Zero = 0,
  EChatChannelTypeWorld = 1,
  EChatChannelTypeGuild = 2,
  EChatChannelTypeSystem = 3,
  EChatChannelTypePrivate = 4,
  SameServer = 5,
  EChatChannelTypeZone = 6,
  EChatChannelNewZone = 7,
  EChatChannelTeam = 8,
  EChatChannelEliteArena = 9,
}

/** The chat type of a channel. */
export const ChatTypeMap: Readonly<Partial<Record<number, number>>> = {
  [CHAT_CHANNEL.EChatChannelTypeWorld]: 2,
  [CHAT_CHANNEL.EChatChannelTypeGuild]: 3,
  [CHAT_CHANNEL.EChatChannelTypePrivate]: 1,
};

/** What a player reports as abuse. The server expects text. */
export const CHAT_JUBAO_TYPE = { Mail: '1', Chat: '2' } as const;

/** The feature whose formation guards a friend can, by the can's level: CaptureCan1 to CaptureCan5. */
export const CAN_LEVEL_TO_MODULEID: Readonly<Partial<Record<number, number>>> = {
  1: 10870,
  2: 10871,
  3: 10872,
  4: 10873,
  5: 10874,
};

export { RANKING_TASK } from '#rules/growth/tasks';
