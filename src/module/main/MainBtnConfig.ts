import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import type { Feature } from '#proxy/proto/CommonProto';

/** Buttons around the battlefield. The guide's data refer to them by these names. */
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
  /** First id of the buttons that activities add while the game runs. */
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
  /** Name of the button's node. */
  readonly name: string;
  readonly icon?: string;
  /** Takes precedence over `icon`. */
  readonly iconFunc?: () => string;
  readonly label?: string;
  /** Takes precedence over `label`. Its text must already be translated. */
  readonly labelFunc?: () => string;
  readonly buttonType?: BUTTON_TYPE;
  /** Type of the red dot on the button. */
  readonly noticeType?: number;
  /** Called often, so it must not have side effects. */
  readonly isOpenFunc: () => boolean;
  readonly clickFunc: () => void;
  /** Seconds left on the button's countdown, which is only shown above 0. */
  readonly timerFunc?: () => number | undefined;
  /** Text of a speech bubble above the button; undefined for no bubble. */
  readonly tipFunc?: () => string | undefined;
  /** Feature that must be unlocked before the button appears. */
  readonly unlockModule?: Feature;
  readonly isShowWhenModuleLock?: boolean;
}

const SMALL_BUTTON = 'hangup/prefabs/view/mainButton';

/** All buttons that the adventure shows around its battlefield. Each feature adds its own in its `index.ts`. */
export class MainBtnConfig {
  static readonly BTN_PREFAB_BY_TYPE: Readonly<Partial<Record<BUTTON_TYPE, string>>> = {
    [BUTTON_TYPE.ICON_WITH_TIME]: 'hangup/prefabs/view/mainButton2',
    [BUTTON_TYPE.ICON]: SMALL_BUTTON,
    [BUTTON_TYPE.LEFT_BOTTOM]: SMALL_BUTTON,
    [BUTTON_TYPE.ICON_NONE_BOTTOM]: SMALL_BUTTON,
  };

  static readonly BTN_CONFIG = new Map<BTN_ID, BtnRow>();

  /** Whether a button is shown now. A button without a row never is. */
  static isShown(id: BTN_ID): boolean {
    const row = MainBtnConfig.BTN_CONFIG.get(id);
    if (!row?.isOpenFunc()) return false;
    return row.isShowWhenModuleLock || !row.unlockModule || UnlockMgr.Ins.checkPass(row.unlockModule).allow;
  }

  /** Whether any visible button has a speech bubble. */
  static get hasTip(): boolean {
    return [...MainBtnConfig.BTN_CONFIG].some(([id, row]) => row.tipFunc?.() && MainBtnConfig.isShown(id));
  }
}

/** `addMainButton(BTN_ID.TASK, { label: '任务', icon: 'hangup/ui/common_icon_renwu', … })` */
export function addMainButton(id: BTN_ID, row: Omit<BtnRow, 'name'> & { name?: string }): void {
  MainBtnConfig.BTN_CONFIG.set(id, { name: BTN_ID[id], ...row });
}
