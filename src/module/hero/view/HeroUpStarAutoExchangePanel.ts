import { BaseItem } from '#component/ui/item/BaseItem';
import type { Triple } from '#config/column/columns';
import { HeroLO } from '#config/table/heroes';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { GameButton } from '#extension/game/GameButton';
import { GameRichText } from '#extension/game/GameRichText';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BasePanel } from '#framework/view/base/BasePanel';
import { MultOptGroup } from '#framework/view/widget/MultOptGroup';
import { BagModule, BagModuleEventType } from '#module/bag/BagModule';
import { ItemRequests } from '#module/bag/ItemRequests';
import { EntityType } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';
import { Mathf } from '#runtime/Mathf';
import { HeroModule } from '../HeroModule';
import { HeroUtils } from '../HeroUtils';

export interface AutoExchangeData {
  heroCode: number;
  /** The chips wanted; by default those of the hero's next star. */
  targetItem?: Triple;
  /** Source text that names what the chips are for. */
  tips?: string;
}

const ITEM = EntityType.EEntityTypeItem;

/** Exchanges universal chips, which fit any hero of a colour, for chips of one hero. */
export class HeroUpStarAutoExchangePanel extends BasePanel<AutoExchangeData> {
  override skinName = 'hero/prefabs/heroUpStarAutoExchangePanel';
  private readonly ui = this.parts({
    tipsLb: GameRichText,
    costItem: BaseItem,
    targetItem: BaseItem,
    optGroup: MultOptGroup,
    useBtn: GameButton,
  });
  private universal = 0;
  private target = 0;
  private data: AutoExchangeData | undefined;
  /** The shown numbers of universal chips owned and of chips missing. */
  private shown = '';

  override initRunData(data: AutoExchangeData): void {
    this.data = data;
    this.shown = '';
    this.draw();
  }

  /** Shows the numbers and proposes to exchange what is missing, if they have changed. */
  private draw(): void {
    if (!this.data) return;
    const { ui } = this;
    const { heroCode, targetItem, tips = '升星' } = this.data;
    const color = HeroLO.get(heroCode)?.color ?? 0;
    const universal = HeroModule.Ins.heroColor2UpStarItemCodeMap[color] ?? 0;
    const [type, code, wanted] = targetItem ?? HeroUtils.getHeroUpStarCost(heroCode)[0] ?? [0, 0, 0];
    this.universal = universal;
    this.target = code;
    const loaders = EntityDataLoader.Ins;
    const [from, to] = [
      loaders.getDataLoaderByTypeCode(ITEM, universal),
      loaders.getDataLoaderByTypeCode(type, code),
    ];
    const owned = from?.hasNum ?? 0;
    const missing = Math.max(0, wanted - (to?.hasNum ?? 0));
    if (!from || !to || this.shown === `${owned} ${missing}`) return;
    this.shown = `${owned} ${missing}`;
    ui.tipsLb.string = i18n(
      '拥有${0}<color=#ee473d>${1}个，</color>\n${2}还需要${3}个${4}',
      from.name,
      NumberFormatUtils.formatNumStyle1(owned),
      i18n(tips),
      missing,
      to.name,
    );
    ui.costItem.data = { type: ITEM, code: universal, num: owned };
    ui.targetItem.data = { type, code, num: missing };
    // With nothing missing the amount stays at 0, which sends no request.
    ui.optGroup.min = Math.min(1, missing, owned);
    ui.optGroup.max = owned;
    ui.optGroup.num = Mathf.clamp(missing, 0, owned);
  }

  override addEvents(): void {
    this.onTap(this.ui.useBtn, this.onUse);
    this.hear(BagModule.Ins, BagModuleEventType.UseBagItem, () => this.close());
    // An earlier exchange may be answered late.
    this.hear(BagModule.Ins, BagModuleEventType.Update, this.draw);
  }

  override onClose(): void {
    this.universal = 0;
    this.target = 0;
    this.data = undefined;
  }

  private onUse(): void {
    const { universal, target, ui } = this;
    const { num } = ui.optGroup;
    if (!universal || !target) return;
    if (num > 0) ItemRequests.Ins.use(universal, num, target);
    else this.close();
  }
}
