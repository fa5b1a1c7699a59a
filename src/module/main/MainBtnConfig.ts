import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import type { Feature } from '#proxy/proto/CommonProto';

/** The buttons around the battle. The guide's data name them by these names. */
export enum BTN_ID {
  NONE = 0,
  CYCLE_ACTIVITY = 1,
  FIX_ACTIVITY = 2,
  MONTH_CARD = 3,
  FIRST_RECHARGE = 4,
  ACTIVITY_USER_NAME_RECHARGE = 5,
  MAIL = 6,
  FRIEND = 7,
  TASK = 8,
  CHAT = 9,
  RANK = 10,
  Activity27 = 11,
  Activity90 = 12,
  WATER_WORLD = 13,
  Activity68 = 14,
  Activity303 = 15,
  Shop = 16,
  Gacha = 17,
  Guild = 18,
  ToyMaker = 19,
  Activity2 = 20,
  Activity334 = 21,
  Activity32 = 22,
  Activity345 = 23,
  Activity12 = 24,
  Activity5 = 25,
  FriendPet = 26,
  CommunityWelfare = 27,
  LiveSteam = 28,
  AppToDesk = 29,
  MinGame = 30,
  FISH = 31,
  ActivityMidAutumn = 32,
  ActivityLantern = 33,
  Holiday = 34,
  Holiday2 = 35,
  Holiday3 = 36,
  Holiday4 = 37,
  Activity341 = 38,
  /** From here on stand the rows that an activity adds while the game runs. */
  Activity16 = 1_000_000,
}

export enum BUTTON_TYPE {
  NONE = 0,
  ICON_WITH_TIME = 1,
  ICON = 2,
  BANNER = 3,
  LEFT_BOTTOM = 4,
  ICON_NONE_BOTTOM = 5,
}

export interface BtnRow {
  /** The drawn button's node bears it. */
  readonly name: string;
  readonly icon?: string;
  /** Wins over `icon`. */
  readonly iconFunc?: () => string;
  readonly label?: string;
  /** Wins over `label`; its text is shown as it is. */
  readonly labelFunc?: () => string;
  readonly buttonType?: BUTTON_TYPE;
  /** The kind of red dot that stands on it. */
  readonly noticeType?: number;
  /** Read many times: it only looks. */
  readonly isOpenFunc: () => boolean;
  readonly clickFunc: () => void;
  /** Seconds left of its count-down, which shows while there are any. */
  readonly timerFunc?: () => number | undefined;
  /** Words of a bubble over the button, while there is something to say. */
  readonly tipFunc?: () => string | undefined;
  /** The feature that must have opened first. */
  readonly unlockModule?: Feature;
  readonly isShowWhenModuleLock?: boolean;
}

const SMALL = 'hangup/prefabs/view/mainButton';

/** Every button that the adventure shows around its battle. Each feature adds its own rows in its `index.ts`. */
export class MainBtnConfig {
  static readonly BTN_PREFAB_BY_TYPE: Readonly<Partial<Record<BUTTON_TYPE, string>>> = {
    [BUTTON_TYPE.ICON_WITH_TIME]: 'hangup/prefabs/view/mainButton2',
    [BUTTON_TYPE.ICON]: SMALL,
    [BUTTON_TYPE.LEFT_BOTTOM]: SMALL,
    [BUTTON_TYPE.ICON_NONE_BOTTOM]: SMALL,
  };

  static readonly BTN_CONFIG = new Map<BTN_ID, BtnRow>();

  /** Whether a button shows now. One whose feature isn't built has no row and never does. */
  static isShown(id: BTN_ID): boolean {
    const row = MainBtnConfig.BTN_CONFIG.get(id);
    if (!row?.isOpenFunc()) return false;
    return row.isShowWhenModuleLock || !row.unlockModule || UnlockMgr.Ins.checkPass(row.unlockModule).allow;
  }

  /** Whether a bubble stands over one of the buttons. */
  static get hasTip(): boolean {
    return [...MainBtnConfig.BTN_CONFIG].some(([id, row]) => row.tipFunc?.() && MainBtnConfig.isShown(id));
  }
}

/** `addMainButton(BTN_ID.TASK, { label: '任务', icon: 'hangup/ui/common_icon_renwu', … })` */
export function addMainButton(id: BTN_ID, row: Omit<BtnRow, 'name'> & { name?: string }): void {
  MainBtnConfig.BTN_CONFIG.set(id, { name: BTN_ID[id], ...row });
}
