import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import type { Triple } from '#config/column/columns';
import { REWARD_STATUS } from '#core/constant/gameCodes';
import { DAY } from '#core/utils/time/ServerDate';
import { TimerManager } from '#core/utils/time/TimerManager';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityBaseView } from '#module/activity/base/ActivityBaseView';
import { type ActivityRow, byStatus } from '#module/activity/base/ActivityDataComponent';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { hearHeld } from '#module/bag/hearHeld';
import { ItemBuyView } from '#module/common/views';
import { periodicExchange } from '#rules/activities/exchange';
import { timesOf } from '#rules/activities/giftLists';
import { i18n } from '#runtime/i18n';
import { affordable } from '../affordable';

const { AVAILABLE, UNAVAILABLE, RECEIVED } = REWARD_STATUS;
const MAX_AT_ONCE = 9999;

/** Row of the list with one exchange. */
export interface SwapRow extends ActivityRow {
  readonly id: number;
  readonly key: number;
  readonly max: number;
  readonly costs: readonly Triple[];
}

const { Ins: loaders } = EntityDataLoader;

/** Swaps: items for other items. The offers change every few days. */
export class ActView89 extends ActivityBaseView {
  override skinName = 'activity/prefabs/views/ActView89';
  private readonly ui = this.parts({ resourceBar: ResourceBarComponent, list: ScrollerListComponent });
  /** Number of the period whose offers the page shows. */
  private shownPeriod = 0;

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    const { period } = this;
    if (period && period !== this.shownPeriod) {
      this.shownPeriod = period;
      UIMgr.Ins.close(ItemBuyView);
    }
    const rows = this.getDataList();
    this.ui.list.setData(rows, { keepPlace: !params });
  }

  override addEvents(): void {
    super.addEvents();
    // Whether an exchange is possible depends on what the player has.
    const draw = () => this.onDataUpdate(this.code);
    hearHeld(this, draw);
    // A period begins a second after midnight, when the new day's data may have been drawn already.
    this.timers.every(1, () => {
      if (this.period && this.period !== this.shownPeriod) draw();
    });
  }

  /** Number of the current period, from 1; undefined until the activity's data arrive. */
  private get period(): number | undefined {
    const part = this.act.read(periodicExchange);
    return part && TimerManager.caculateRound(this.info?.startDt ?? 0, part.config.days * DAY);
  }

  getDataList(): SwapRow[] {
    const part = this.act.read(periodicExchange);
    const { offers = [] } = part?.config.periods.find(({ period }) => period === this.shownPeriod) ?? {};
    this.ui.resourceBar.setData({ data: offers[0]?.price ?? [] });
    return offers
      .map(({ code: id, gifts: rewards, price: costs, most: max }): SwapRow => {
        const key = timesOf(part?.data.targeted ?? [], id);
        const status = key >= max ? RECEIVED : loaders.checkEnough(costs) ? AVAILABLE : UNAVAILABLE;
        const [[type = 0, code = 0] = []] = rewards;
        const name = loaders.getDataLoaderByTypeCode(type, code)?.name ?? '';
        return {
          activityCode: this.code,
          id,
          alterOptiId: id,
          key,
          max,
          rewards,
          costs,
          status,
          title: i18n('兑换${0}', name),
          btnFunc: (row) => this.onBtnTap(row as SwapRow),
        };
      })
      .sort(byStatus);
  }

  onBtnTap({ id, status, rewards, costs, key, max }: SwapRow): void {
    if (status !== AVAILABLE) {
      PopMgr.Ins.show(i18n(status === RECEIVED ? '已换取' : '道具不足'));
      return;
    }
    if (this.act.mustWait({ id })) return;
    UIMgr.Ins.open(ItemBuyView, UILayerType.View, {
      activityCode: this.code,
      rewards,
      costs,
      get canMaxBuyCount() {
        return Math.max(1, Math.min(max - key, MAX_AT_ONCE, affordable(costs)));
      },
      btnLabel: i18n('兑换@swap'),
      costTip: i18n('兑换消耗'),
      limitTip: i18n('剩余兑换次数${0}', max - key),
      buyFunc: ({ num }) => this.act.operate({ id, num }),
    });
  }
}
