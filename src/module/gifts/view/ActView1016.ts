import type { TabItemData } from '#component/ui/tabbar/TabBarItemComponent';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { ListView } from '#framework/view/list/ListView';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { i18n } from '#runtime/i18n';
import { soldGifts, type TimedGift } from '../soldGifts';
import { GiftPanel } from './GiftPanel';

/** Moon Gifts: the gifts of a festival. Those that end first come first. */
export class ActView1016 extends GiftPanel<TimedGift> {
  override skinName = 'activity/prefabs/views/midAutumn/ActView1016';
  private readonly ui = this.parts({
    lb_title: Label,
    img_bg: GameSprite,
    lb_times: Label,
    list_reward: ListView,
    lb_time: Label,
    btn_buy: CommonButtonComponent,
    tabbar: TabBarComponent<TabItemData>,
    btn_left: GameButton,
    btn_right: GameButton,
  });

  /** Each opening starts with the gift that ends first. */
  override initRunData(): void {
    this.chosen = undefined;
  }

  protected override get giftParts() {
    const { ui } = this;
    const navigation = { marks: ui.tabbar, left: ui.btn_left, right: ui.btn_right };
    return { rewards: ui.list_reward, buy: ui.btn_buy, time: ui.lb_time, ...navigation };
  }

  protected override getGifts() {
    return soldGifts(this.act)?.sort((a, b) => a.endDt - b.endDt || b.id - a.id);
  }

  protected override onTimeUp(): void {
    this.updateView();
  }

  /** The event closes for the player with its last gift, also when that was bought. */
  protected override end(): void {
    super.end();
    PopMgr.Ins.show(i18n('活动已结束'));
  }

  protected override drawGift({ picture, worth }: TimedGift): void {
    this.decorateTitle(this.ui.lb_title);
    this.ui.img_bg.source = picture;
    this.ui.lb_times.string = worth ? i18n('${0}倍', worth) : '';
  }
}
