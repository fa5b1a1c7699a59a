import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import { BaseItem } from '#component/ui/item/BaseItem';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { GameRichText } from '#extension/game/GameRichText';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BasePanel } from '#framework/view/base/BasePanel';
import { PopMgr } from '#framework/view/PopMgr';
import { MultOptGroup, MultOptGroupTypes } from '#framework/view/widget/MultOptGroup';
import { BagModule } from '#module/bag/BagModule';
import { hearHeld } from '#module/bag/hearHeld';
import { CommonModule } from '#module/common/CommonModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { chipOfHero, exchangePrice, exchangePrices, RED_CHIP } from '#rules/growth/chips';
import { i18n } from '#runtime/i18n';
import { heroRequests } from '../heroRequests';

const ITEM = EntityType.EEntityTypeItem;
const QUESTION_MARK = 'friend/ui/common_img_wenhao';

/** Exchanges chips of a hero with all stars for red ones, at a price. */
export class HeroChipExchangePanel extends BasePanel<{ heroCode: number }> {
  override skinName = 'hero/prefabs/heroChipExchangePanel';
  private readonly ui = this.parts({
    tipsLb: GameRichText,
    costItem: BaseItem,
    targetItem: BaseItem,
    optGroup: MultOptGroup,
    exchangeBtn: ColorCostBtnComponent,
    resourceBar: ResourceBarComponent,
  });
  private chip = 0;

  override initRunData({ heroCode }: { heroCode: number }): void {
    this.chip = chipOfHero(heroCode)?.[1] ?? 0;
    this.ui.resourceBar.setData({ data: exchangePrices().map(([type, code]) => [type, code, false]) });
    this.updateLimits();
    this.ui.optGroup.num = this.owned;
    this.draw();
  }

  override addEvents(): void {
    const { optGroup, exchangeBtn } = this.ui;
    this.hear(optGroup, MultOptGroupTypes.NumberChanged, this.draw);
    this.onTap(exchangeBtn, this.onExchange);
    hearHeld(this, () => {
      this.updateLimits();
      this.draw();
    });
  }

  private get owned(): number {
    return BagModule.Ins.getItemNumByID(this.chip);
  }

  /** Limits the amount to the player's chips. Without chips it stays at 0, which sends no request. */
  private updateLimits(): void {
    const { owned, ui } = this;
    ui.optGroup.min = Math.min(1, owned);
    ui.optGroup.max = owned;
    const name = EntityDataLoader.Ins.getDataLoaderByTypeCode(ITEM, this.chip)?.name ?? '';
    const words = i18n(
      '拥有${0}<color=#ee473d>${1}</color>个，可兑换红色碎片<color=#ee473d>${1}</color>个',
      name,
      owned,
    );
    // The text contains this number twice, and `i18n` fills in only the first.
    ui.tipsLb.string = words.replace('${1}', String(owned));
  }

  private draw(): void {
    const { chip, ui } = this;
    const { num } = ui.optGroup;
    ui.costItem.data = { type: ITEM, code: chip, num };
    ui.targetItem.data = { type: ITEM, code: RED_CHIP, num };
    // The new chips belong to a random hero.
    ui.targetItem.ui.icon.source = QUESTION_MARK;
    const price = exchangePrice(num);
    ui.exchangeBtn.color = this.canPay(num) ? BTN_COLOR.YELLOW : BTN_COLOR.GRAY;
    ui.exchangeBtn.cost = num ? price : undefined;
  }

  private canPay(num: number): boolean {
    const price = exchangePrice(num);
    return price !== undefined && this.holds(num) && EntityDataLoader.Ins.checkEnough([price]);
  }

  private holds(num: number): boolean {
    return num >= 1 && num <= this.owned;
  }

  private onExchange(): void {
    const { num } = this.ui.optGroup;
    const price = exchangePrice(num);
    if (!price || !this.holds(num)) {
      PopMgr.Ins.show(i18n('道具不足'));
      return;
    }
    if (!EntityDataLoader.Ins.checkEnough([price], true)) return;
    CommonModule.Ins.showCommonTip({
      commonTips: i18n('该碎片可能会用于后续的宠物改造，请确认是否继续'),
      onConfirm: () => this.exchange(num),
    });
  }

  /** Checks the price again, as it may have changed while the confirmation was open. */
  private exchange(num: number): void {
    if (heroRequests.chipGate.mustWait() || !this.canPay(num)) return;
    heroRequests.exchangeChips(this.chip, num);
    this.close();
  }
}
