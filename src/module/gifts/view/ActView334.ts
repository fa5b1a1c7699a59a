import type { TabItemData } from '#component/ui/tabbar/TabBarItemComponent';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { ListView } from '#framework/view/list/ListView';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { ActView334GiftType as Kind, runningStageGifts, stageGifts } from '#rules/activities/stageGifts';
import { i18n } from '#runtime/i18n';
import type { GiftOpenData } from './ActView16';
import { GiftPanel, type SoldGift } from './GiftPanel';

const SHOWN_HERO = 41000201;

/** Texts by the kind of milestone. */
const praises: Readonly<Partial<Record<number, string>>> = {
  [Kind.PassGift]: '恭喜冒险通过${0}关，获得超值礼包，助您一臂之力',
  [Kind.ValleyGuardBattleGift]: '恭喜峡谷守卫战通过${0}波，获得超值礼包，助您一臂之力',
  [Kind.AbyssLabyrinthGift]: '恭喜深渊迷宫通过${0}层，获得超值礼包，助您一臂之力',
};

interface StageGift extends SoldGift {
  readonly endDt: number;
  readonly kind: Kind;
  readonly reached: number;
  readonly worth: number;
}

/** Stage Pack: gifts for a stage, a wave or a floor that the player has passed. */
export class ActView334 extends GiftPanel<StageGift, GiftOpenData> {
  override skinName = 'activity/prefabs/views/ActView334';
  protected override readonly goesRound = true;
  private readonly ui = this.parts({
    heroDynamicModel: HeroDynamicModel,
    tipBubble: Node,
    lb_tip: Label,
    lb_worth: Label,
    lb_time: Label,
    rewardList: ListView,
    btn_buy: CommonButtonComponent,
    tabbar: TabBarComponent<TabItemData>,
    btn_left: GameButton,
    btn_right: GameButton,
  });

  protected override get giftParts() {
    const { ui } = this;
    const navigation = { marks: ui.tabbar, left: ui.btn_left, right: ui.btn_right };
    return { rewards: ui.rewardList, buy: ui.btn_buy, time: ui.lb_time, ...navigation };
  }

  override init(): void {
    this.ui.heroDynamicModel.code = SHOWN_HERO;
  }

  override initRunData({ giftCode }: GiftOpenData): void {
    this.chosen = giftCode;
  }

  /** Sorted by kind (floors before waves and stages), then by end time and price. */
  protected override getGifts(): StageGift[] | undefined {
    const part = this.act.read(stageGifts);
    if (!part) return undefined;
    const priceOf = ({ goods }: StageGift) => this.act.priceOf(goods) ?? 0;
    return runningStageGifts(part.config, part.data, TimerManager.getServerTime())
      .map(({ code: id, giftType: kind, endDt, pack }) => {
        return { ...pack, id, kind, endDt, rewards: pack.gifts };
      })
      .sort((a, b) => b.kind - a.kind || a.endDt - b.endDt || priceOf(a) - priceOf(b) || a.id - b.id);
  }

  protected override drawGift({ kind, reached, worth }: StageGift): void {
    const { tipBubble, lb_tip, lb_worth } = this.ui;
    const praise = praises[kind];
    tipBubble.active = praise !== undefined;
    lb_tip.string = praise ? i18n(praise, reached) : '';
    lb_worth.string = worth ? `${worth}%` : '';
  }

  protected override timeWords(left: number): string {
    return TimerManager.getFormatBySecond1(left);
  }

  protected override onTimeUp(): void {
    this.close();
  }
}
