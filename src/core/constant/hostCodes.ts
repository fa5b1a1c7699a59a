import { LanguageType } from './LanguageType';

/** The client's code of an operating system, by the name that the engine gives it. */
export const os2Id: Readonly<Partial<Record<string, number>>> = {
  Windows: 1,
  'OS X': 2,
  Linux: 3,
  iOS: 4,
  Android: 5,
  Unknown: 6,
};

/** The kind of host that the client runs on, as the page's configuration names it. */
export enum CLIENT_TYPE {
  /** A web page. */
  H5 = 0,
  /** The native app. */
  Native = 1,
  /** A mini-game host. */
  Xyx = 2,
  Qqzone = 3,
  iOS = 4,
  Android = 5,
}

/** The stem of the language table's file. */
export const LanguageTypeMap2ConfigName: Readonly<Record<LanguageType, string>> = {
  [LanguageType.Default]: 'lang_cn',
  [LanguageType.Chinese]: 'lang_cn',
  [LanguageType.ChineseTraditional]: 'lang_TW',
  [LanguageType.English]: 'lang_en',
};

/** Suffix in the names of pictures that are made for one language. */
export const LangAbbrMap: Readonly<Record<LanguageType, string>> = {
  [LanguageType.Default]: 'cn',
  [LanguageType.Chinese]: 'cn',
  [LanguageType.ChineseTraditional]: 'TW',
  [LanguageType.English]: 'en',
};

/** Keys under which the host returns the data of a shared link when the game is opened from it. */
export enum ON_SHOW_DATA_TYPE {
  None = 0,
  AddFriend = 1,
  Invite = 2,
  HangUpBind = 3,
  QQGift = 4,
}

/** The result of a command to the host. */
export const CMD_RESULT = { Success: 'success', Fail: 'fail' } as const;

/** The places in the game where an advert can be watched. */
export const ADV_FUNTION_NAME = {
  HangupReward: 'HangupReward',
  ShopRefreshCount: 'ShopRefreshCount',
  HeroTransformReward: 'HeroTransformReward',
} as const;

/** Numbers of the advert places in the reports of mini-game hosts. */
export const ADV_FUNTION_NAME_TO_NUM: Readonly<Partial<Record<string, number>>> = {
  [ADV_FUNTION_NAME.HangupReward]: 1,
  [ADV_FUNTION_NAME.ShopRefreshCount]: 2,
  [ADV_FUNTION_NAME.HeroTransformReward]: 3,
};
