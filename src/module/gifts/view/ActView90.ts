import type { TabItemData } from '#component/ui/tabbar/TabBarItemComponent';
import { HeroLO } from '#config/table/heroes';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameRichText } from '#extension/game/GameRichText';
import { GameSprite } from '#extension/game/GameSprite';
import { ListView } from '#framework/view/list/ListView';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { GiftTrigger } from '#proxy/proto/CommonProto';
import { type GrownGift, growthGifts, runningGrowth } from '#rules/activities/growthGifts';
import { i18n } from '#runtime/i18n';
import { GiftPanel, type SoldGift } from './GiftPanel';

interface Growth extends SoldGift {
  readonly grown: GrownGift;
}

/** Growth Gift: gifts for a new level of the player, or for a hero with more stars. */
export class ActView90 extends GiftPanel<Growth, ActivityOpenData & { readonly uuid?: string }> {
  override skinName = 'activity/prefabs/views/ActView90';
  protected override readonly choosesByMark = true;
  /** The server knows the content of these gifts by their uuid. */
  protected override readonly tellsReward = false;
  private readonly ui = this.parts({
    img_bg: GameSprite,
    lb_tip: GameRichText,
    lb_time: Label,
    gp_rewards: ListView,
    btn_buy: CommonButtonComponent,
    btn_lastOne: GameButton,
    btn_nextOne: GameButton,
    tabBar: TabBarComponent<TabItemData>,
  });

  protected override get giftParts() {
    const { ui } = this;
    const navigation = { marks: ui.tabBar, left: ui.btn_lastOne, right: ui.btn_nextOne };
    return { rewards: ui.gp_rewards, buy: ui.btn_buy, time: ui.lb_time, ...navigation };
  }

  override initRunData({ uuid }: { readonly uuid?: string }): void {
    this.chosen = uuid ?? this.chosen;
  }

  protected override getGifts(): Growth[] | undefined {
    const part = this.act.read(growthGifts);
    return (
      part &&
      runningGrowth(part.config, part.data, TimerManager.getServerTime()).map(({ gift, pack, endDt }) => {
        return { id: gift.uuid, goods: pack.goods, rewards: pack.gifts, endDt, grown: gift };
      })
    );
  }

  protected override drawGift({ grown: { triggerType, triggerKey } }: Growth): void {
    const isLevel = triggerType === GiftTrigger.TeamLevelUp;
    this.ui.img_bg.source = isLevel ? 'icon/party-popper' : 'icon/glowing-star';
    this.ui.lb_tip.string = isLevel
      ? i18n('恭喜您升至<color=acfff4>${0}级</color>，\n获得成长惊喜礼包！', triggerKey)
      : i18n(
          '恭喜您获得<color=acfff4>${0}星</color>卡徒，\n获得成长惊喜礼包！',
          HeroLO.get(triggerKey)?.initStar ?? 0,
        );
  }

  protected override timeWords(left: number): string {
    return i18n('剩余时间：${0}', TimerManager.getFormatBySecond1(left));
  }
}
