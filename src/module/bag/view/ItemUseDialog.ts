import type { Node } from '#engine/scene/Node';
import { GameButton } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { PopMgr } from '#framework/view/PopMgr';
import { MultOptGroup } from '#framework/view/widget/MultOptGroup';
import { MAX_ITEMS_AT_ONCE, piecesForOne } from '#rules/growth/bag';
import { i18n } from '#runtime/i18n';
import { Mathf } from '#runtime/Mathf';
import { BagModule, BagModuleEventType } from '../BagModule';
import type { ItemDataLoader } from '../ItemDataLoader';

export interface ItemUseData {
  readonly itemInfo: ItemDataLoader;
  /** Number of artifacts that the player has room for; only set if the items hold more. */
  readonly maxNum?: number;
}

const FULL_TEXT = '已达到神器背包上限';

/** Base of the dialogs in which the player uses a number of items. They close once the server has done it. */
export abstract class ItemUseDialog<D extends ItemUseData = ItemUseData> extends BasePanel<D> {
  private readonly common = this.parts({ optGroup: MultOptGroup, useBtn: GameButton });
  protected params: D | undefined;

  protected get num(): number {
    return this.common.optGroup.num;
  }

  protected get chooser(): Node {
    return this.common.optGroup.node;
  }

  override initRunData(data: D): void {
    this.params = data;
    const { optGroup } = this.common;
    const { itemInfo, maxNum } = data;
    const maxUses = Math.floor((maxNum ?? itemInfo.hasNum) / piecesForOne(itemInfo.config));
    optGroup.max = Mathf.clamp(maxUses, 1, MAX_ITEMS_AT_ONCE);
    optGroup.num = 1;
    optGroup.maxTips = maxNum === undefined ? '已达到最大值' : FULL_TEXT;
    this.draw(data);
  }

  override addEvents(): void {
    const { UseBagItem, CompoundBagItem } = BagModuleEventType;
    this.onTap(this.common.useBtn, this.onUse);
    this.hear(BagModule.Ins, UseBagItem, () => this.close());
    this.hear(BagModule.Ins, CompoundBagItem, () => this.close());
  }

  protected abstract draw(data: D): void;
  protected abstract use(data: D): void;

  private onUse(): void {
    const { params } = this;
    if (params?.maxNum !== undefined && params.maxNum < this.num) PopMgr.Ins.show(i18n(FULL_TEXT));
    else if (params) this.use(params);
  }
}
