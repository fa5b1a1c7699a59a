import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BasePanel } from '#framework/view/base/BasePanel';
import { PopMgr } from '#framework/view/PopMgr';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { freeTouches, goldOfTouch, paidTouches, touchPrice } from '#rules/growth/goldTouches';
import { i18n } from '#runtime/i18n';
import { Mathf } from '#runtime/Mathf';
import { touchGoldEventType, touchGoldModule } from '../touchGoldModule';

const MAX_BATCH = 10;

/** Exchanges for gold: first the day's free ones, then paid ones. */
export class TouchGoldView extends BasePanel {
  override skinName = 'touchGold/prefabs/view/touchGoldView';
  private readonly ui = this.parts({
    itemNum: Label,
    numTimes: Label,
    touchIcon: GameSprite,
    touchPaid: Node,
    freeBtn: GameButton,
    oneBtn: ColorCostBtnComponent,
    tenBtn: ColorCostBtnComponent,
  });

  override initRunData(): void {
    touchGoldModule.Ins.challageInfo();
  }

  override updateView(): void {
    const { ui, bought, paidLimit } = this;
    const { info } = touchGoldModule.Ins;
    const gold = EntityDataLoader.Ins.getDataLoaderByTypeCode(
      EntityType.EEntityTypeMoney,
      Currency.EPropertyTypeGold,
    );
    ui.touchIcon.source = gold?.icon ?? '';
    ui.itemNum.string = String(goldOfTouch(HangUpModule.Ins.section));
    const total = freeTouches() + paidLimit;
    const left = (info?.freeTimes ?? 0) + paidLimit - bought;
    // Until the server has answered, the number left is unknown and all buttons are hidden.
    ui.numTimes.string = `${info ? left : '-'}/${total}`;
    ui.freeBtn.node.active = info !== undefined && info.freeTimes > 0;
    ui.touchPaid.active = info !== undefined && !info.freeTimes;
    // Before the price, whose form depends on whether the button has a text.
    ui.tenBtn.string = i18n`兑换${this.batch}次`;
    this.showPrice(ui.oneBtn, 1);
    this.showPrice(ui.tenBtn, this.batch);
  }

  override addEvents(): void {
    const { freeBtn, oneBtn, tenBtn } = this.ui;
    const { updateInfo, touchGold } = touchGoldEventType;
    this.hear(touchGoldModule.Ins, updateInfo, () => this.updateView());
    this.hear(touchGoldModule.Ins, touchGold, () => this.updateView());
    this.hear(PlayerModule.Ins, PlayerModuleEventType.VipLevelUpdate, () => this.updateView());
    this.onTap(freeBtn, () => touchGoldModule.Ins.touch(1));
    this.onTap(oneBtn, () => this.buy(1));
    this.onTap(tenBtn, () => this.buy(this.batch));
  }

  private get bought(): number {
    return touchGoldModule.Ins.info?.hBuyTimes ?? 0;
  }

  private get paidLimit(): number {
    return paidTouches(PlayerModule.Ins.playerVip.vipLevel);
  }

  /** Number of exchanges that the second button buys. */
  private get batch(): number {
    return Mathf.clamp(this.paidLimit - this.bought, 1, MAX_BATCH);
  }

  private showPrice(button: ColorCostBtnComponent, count: number): void {
    const price = touchPrice(this.bought, count);
    button.costs = price ? [price] : [];
  }

  private buy(count: number): void {
    const price = touchPrice(this.bought, count);
    if (this.bought >= this.paidLimit || !price) PopMgr.Ins.show(i18n('今日次数已用完'));
    else if (EntityDataLoader.Ins.checkEnough([price], true)) touchGoldModule.Ins.touch(count);
  }
}
