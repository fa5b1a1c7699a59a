import { VipLO } from '#config/table/shops';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BtnEventType } from '#extension/game/GameButton';
import { ListEvent } from '#framework/view/list/Cell';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { ActivityBaseView } from '#module/activity/base/ActivityBaseView';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import type { PrivilegeData } from '#module/recharge/component/PrivilegeItem';
import { VipPage } from '#module/recharge/component/VipPage';
import { RechargeMgr } from '#module/recharge/RechargeMgr';

/** Number of levels above the player's own that show. */
const LEVELS_AHEAD = 3;
/** Seconds for scrolling to the selected level. */
const SCROLL_TIME = 0.5;

/** VIP: the levels with their privileges and gifts. */
export class ActView94 extends ActivityBaseView {
  override skinName = 'activity/prefabs/views/ActView94';
  private readonly ui = this.parts({
    scl_vip: ScrollerListComponent,
    RechargeView_VipPage: VipPage,
    btn_goRecharge: CommonButtonComponent,
  });
  /** The level that the player has tapped since the panel was opened. */
  private chosen: number | undefined;

  /** Selects the first level whose gift isn't claimed. */
  override initRunData(): void {
    this.chosen = undefined;
    const { vipLevel } = PlayerModule.Ins.playerVip;
    const first = this.rowsFor(-1).find(({ buyInfo }) => !buyInfo)?.level ?? vipLevel;
    this.ui.scl_vip.dataProvider = this.rowsFor(first);
    this.ui.scl_vip.scrollToIndex(first, SCROLL_TIME);
    this.ui.RechargeView_VipPage.data = { level: first };
  }

  override addEvents(): void {
    super.addEvents();
    const { btn_goRecharge, scl_vip } = this.ui;
    this.hear(btn_goRecharge, BtnEventType.OnTouchTap, () => RechargeMgr.Ins.openRechargeView());
    this.hear(scl_vip.node, ListEvent.ListItemTouched, (level) => {
      this.chosen = level;
      this.showLevel();
    });
    this.hear(PlayerModule.Ins, PlayerModuleEventType.VipExpUpdate, this.showLevel);
  }

  /** Shows the chosen level, or else the player's own. */
  private showLevel(): void {
    const level = this.chosen ?? PlayerModule.Ins.playerVip.vipLevel;
    this.ui.scl_vip.replaceAll(this.rowsFor(level));
    this.ui.RechargeView_VipPage.data = { level };
  }

  private rowsFor(selected: number): PrivilegeData[] {
    const { vipLevel, vipGiftGot } = PlayerModule.Ins.playerVip;
    // The table has one row more than there are levels. It says which privileges show.
    const count = Math.min(VipLO.store.getValues().length - 1, vipLevel + LEVELS_AHEAD + 1);
    return Array.from({ length: count }, (_, level) => ({
      level,
      curLevel: vipLevel,
      isSelect: level === selected,
      alterOptiId: level,
      buyInfo: vipGiftGot[level] === true,
    }));
  }
}
