import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { findViewRef } from '#framework/view/viewRef';
import { Feature } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';

/** One of the main screens of the game. */
export class MenuState {
  constructor(
    private readonly feature: Feature,
    /** The class name of its main view. */
    readonly viewName: string,
    /** Whether the feature must have opened first. */
    private readonly waitsForFeature = true,
  ) {}

  /** Also true if the client has no such view. */
  get isLock(): boolean {
    if (!findViewRef(this.viewName)) return true;
    return this.waitsForFeature && !UnlockMgr.Ins.checkPass(this.feature).allow;
  }

  showLockTip(): void {
    const reason = this.waitsForFeature ? UnlockMgr.Ins.checkPass(this.feature).ext.tips : undefined;
    PopMgr.Ins.show(reason ?? i18n('暂未开启'));
  }

  open(args: unknown[]): void {
    UIMgr.Ins.open(this.viewName, UILayerType.FullScreen, args.length ? args : undefined);
  }

  close(): void {
    UIMgr.Ins.close(this.viewName);
  }
}

const screens: readonly [feature: Feature, viewName: string, waitsForFeature?: boolean][] = [
  [Feature.Hero, 'HeroMainView'],
  [Feature.Equip, 'HeroEquipMainView'],
  [Feature.CrystalTower, 'CrystalTowerMainView', false],
  [Feature.Risk, 'HangUpView'],
  [Feature.Bag, 'BagView'],
  [Feature.Campaign, 'CommonEntranceView'],
];

/** Main screens by feature. */
export const menuStates = new Map(
  screens.map(([feature, ...rest]) => [feature as number, new MenuState(feature, ...rest)]),
);
