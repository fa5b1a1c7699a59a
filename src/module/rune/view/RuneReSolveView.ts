import { GameButton } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { DecomposeModule, DecomposeModuleEventType, type Portion } from '../DecomposeModule';
import { RuneHandBookItemComp } from '../items/RuneHandBookItemComp';
import type { RuneDataLoader } from '../RuneDataLoader';
import { RuneModule, RuneModuleEventType } from '../RuneModule';
import { spareNumOf } from '../runeValues';

/** Dismantles one rune. */
export class RuneReSolveView extends BasePanel<{ itemInfo: RuneDataLoader }> {
  override skinName = 'rune/prefabs/runeReSolveView';
  private readonly ui = this.parts({
    rune: RuneHandBookItemComp,
    rewardList: ListView,
    btn_decompose: GameButton,
  });
  private portions: Portion[] = [];

  override initRunData({ itemInfo }: { itemInfo: RuneDataLoader }): void {
    this.portions = [{ uuid: String(itemInfo.uuid), num: 1 }];
    this.ui.rune.data = { itemType: 1, runeData: itemInfo.config };
    this.ui.rewardList.setData([]);
    DecomposeModule.Ins.previewRunes(this.portions);
  }

  override addEvents(): void {
    const { DecomposePreviewResponse, DecomposeRResponse } = DecomposeModuleEventType;
    this.onTap(this.ui.btn_decompose, () => DecomposeModule.Ins.decomposeRunes(this.portions));
    this.hear(DecomposeModule.Ins, DecomposePreviewResponse, (rewards) =>
      this.ui.rewardList.setData(rewards),
    );
    this.hear(DecomposeModule.Ins, DecomposeRResponse, () => this.close());
    this.hear(RuneModule.Ins, RuneModuleEventType.RuneListUpdate, this.onRunes);
  }

  /** After a lost answer, all runes are loaded anew. */
  private onRunes(): void {
    const rune = RuneModule.Ins.getRuneByUuid(this.portions[0]?.uuid ?? '');
    if (!rune || !spareNumOf(rune)) this.close();
    else if (!this.ui.rewardList.dataProvider?.length) DecomposeModule.Ins.previewRunes(this.portions);
  }
}
