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

/** The host that carries the client, as the page's configuration names it. */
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

/** What a picture's name ends in when it is drawn for one language. */
export const LangAbbrMap: Readonly<Record<LanguageType, string>> = {
  [LanguageType.Default]: 'cn',
  [LanguageType.Chinese]: 'cn',
  [LanguageType.ChineseTraditional]: 'TW',
  [LanguageType.English]: 'en',
};

/** What a share carries: the key under which the host hands it back when the game opens from the share. */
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

/** The same places as mini-game hosts count them in their reports. */
export const ADV_FUNTION_NAME_TO_NUM: Readonly<Partial<Record<string, number>>> = {
  [ADV_FUNTION_NAME.HangupReward]: 1,
  [ADV_FUNTION_NAME.ShopRefreshCount]: 2,
  [ADV_FUNTION_NAME.HeroTransformReward]: 3,
};
