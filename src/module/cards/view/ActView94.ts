import { VipLO } from '#config/table/shops';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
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
  /** The level that shows. */
  private level = 0;
  /** The level that the player has tapped since the page was opened. */
  private chosen: number | undefined;

  /** Selects the first level whose gift isn't claimed. */
  override initRunData(): void {
    this.chosen = undefined;
    this.level = this.rows.find(({ buyInfo }) => !buyInfo)?.level ?? PlayerModule.Ins.playerVip.vipLevel;
    this.ui.scl_vip.setData(this.rows);
    this.ui.scl_vip.scrollToIndex(this.level, SCROLL_TIME);
    this.ui.RechargeView_VipPage.data = { level: this.level };
  }

  override addEvents(): void {
    super.addEvents();
    const { btn_goRecharge, scl_vip } = this.ui;
    this.onTap(btn_goRecharge, () => RechargeMgr.Ins.openRechargeView());
    this.hear(scl_vip.node, ListEvent.ListItemTouched, (level) => {
      this.chosen = level;
      this.showLevel(level);
    });
    this.hear(PlayerModule.Ins, PlayerModuleEventType.VipExpUpdate, this.onVipUpdate);
    this.hear(PlayerModule.Ins, PlayerModuleEventType.VipLevelUpdate, this.showNewLevel);
  }

  /**
   * Shows the player's own level after the gift with which the page has opened. The list stays, as the next gift is beside
   * the last one. The data also come with each reconnect.
   */
  private onVipUpdate(): void {
    const { vipLevel, vipGiftGot } = PlayerModule.Ins.playerVip;
    this.showLevel(this.chosen ?? (vipGiftGot[this.level] ? vipLevel : this.level));
  }

  private showLevel(level: number): void {
    this.level = level;
    this.ui.scl_vip.setData(this.rows, { keepPlace: true });
    this.ui.RechargeView_VipPage.data = { level };
  }

  /** Shows the level that a payment has brought, unless the player has chosen another one. */
  private showNewLevel(): void {
    if (this.chosen !== undefined) return;
    this.showLevel(PlayerModule.Ins.playerVip.vipLevel);
    this.ui.scl_vip.scrollToIndex(this.level, SCROLL_TIME);
  }

  private get rows(): PrivilegeData[] {
    const { vipLevel, vipGiftGot } = PlayerModule.Ins.playerVip;
    // The table has one row more than there are levels. It says which privileges show.
    const count = Math.min(VipLO.store.getValues().length - 1, vipLevel + LEVELS_AHEAD + 1);
    return Array.from({ length: count }, (_, level) => ({
      level,
      curLevel: vipLevel,
      isSelect: level === this.level,
      alterOptiId: level,
      buyInfo: vipGiftGot[level] === true,
    }));
  }
}
