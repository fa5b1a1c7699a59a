import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { ListView } from '#framework/view/list/ListView';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { titleOf } from '#module/activity/base/activityPictures';
import { i18n } from '#runtime/i18n';
import { soldGifts, type TimedGift } from '../soldGifts';
import { GiftPanel } from './GiftPanel';

export interface GiftOpenData extends ActivityOpenData {
  /** The gift to show. */
  readonly giftCode?: number;
}

/** Traveller's Pack: gifts of a newcomer's first week. The panel shows a single one. */
export class ActView16 extends GiftPanel<TimedGift, GiftOpenData> {
  override skinName = 'activity/prefabs/views/ActView16';
  private readonly ui = this.parts({
    lb_title: Label,
    img_bg: GameSprite,
    list_rewards: ListView,
    lb_time: Label,
    btn_buy: CommonButtonComponent,
  });

  protected override get giftParts() {
    return { rewards: this.ui.list_rewards, buy: this.ui.btn_buy, time: this.ui.lb_time };
  }

  override initRunData({ giftCode }: GiftOpenData): void {
    this.chosen = giftCode;
  }

  protected override getGifts() {
    const gifts = soldGifts(this.act);
    return gifts?.filter(({ id }) => id === (this.chosen ?? gifts[0].id));
  }

  protected override drawGift({ picture, label }: TimedGift): void {
    this.ui.img_bg.source = picture;
    this.ui.lb_title.string = i18n(label || titleOf(this.code) || '');
  }
}
