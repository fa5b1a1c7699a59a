import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import type { Triple } from '#config/column/columns';
import { GameRichText } from '#extension/game/GameRichText';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { EntityLike } from '#framework/service/entity/EntityTypes';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';

export interface CommonResetData {
  /** Rich text. */
  tip: string;
  cost?: Triple;
  /** What the player gets back. */
  reward: ArrayLike<EntityLike>;
  confirmCB: () => void;
}

/** Asks for confirmation of a reset, with its cost and what the player gets back. */
export class CommonResetView extends BasePanel<CommonResetData> {
  override skinName = 'resources/prefabs/view/common/commonResetView';
  private readonly ui = this.parts({
    tipText: GameRichText,
    rewardList: ListView,
    btn_confirm: ColorCostBtnComponent,
  });
  private params: CommonResetData | undefined;

  override updateView(data?: CommonResetData): void {
    if (!data) return;
    this.params = data;
    this.ui.tipText.string = data.tip;
    this.ui.rewardList.setData(data.reward);
    this.ui.btn_confirm.cost = data.cost;
  }

  override addEvents(): void {
    this.onTap(this.ui.btn_confirm, this.onConfirm);
  }

  private onConfirm(): void {
    const { cost, confirmCB } = this.params ?? {};
    if (cost && !EntityDataLoader.Ins.checkEnough([cost], true)) return;
    this.close();
    confirmCB?.();
  }
}
