import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { BtnEventType } from '#extension/game/GameButton';
import { GameRichText } from '#extension/game/GameRichText';
import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';

export interface CommonResetData {
  /** Rich text. */
  tip: string;
  cost?: EntityRecord;
  /** What comes back. */
  reward: ArrayLike<EntityRecord>;
  confirmCB: () => void;
}

/** Asks before something is undone: what it costs, and what comes back. */
export class CommonResetView extends BasePanel<CommonResetData> {
  private readonly ui = this.parts({
    tipText: GameRichText,
    rewardList: ListView,
    btn_confirm: ColorCostBtnComponent,
  });
  private params: CommonResetData | undefined;

  constructor() {
    super();
    this.skinName = 'resources/prefabs/view/common/commonResetView';
  }

  override updateView(data?: CommonResetData): void {
    if (!data) return;
    this.params = data;
    this.ui.tipText.string = data.tip;
    this.ui.rewardList.dataProvider = data.reward;
    this.ui.btn_confirm.cost = data.cost;
  }

  override addEvents(): void {
    this.ui.btn_confirm.addListener(BtnEventType.OnTouchTap, this.onConfirm, this);
  }

  override removeEvents(): void {
    this.ui.btn_confirm.removeListener(BtnEventType.OnTouchTap, this.onConfirm, this);
  }

  private onConfirm(): void {
    const { confirmCB } = this.params ?? {};
    this.close();
    confirmCB?.();
  }
}
