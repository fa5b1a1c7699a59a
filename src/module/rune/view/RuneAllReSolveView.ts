import { Node } from '#engine/scene/Node';
import { GameButton } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import type { SReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';
import { DecomposeModule, DecomposeModuleEventType, type Portion } from '../DecomposeModule';
import { colorTabs } from '../items/colorTabs';
import { RuneModule, RuneModuleEventType } from '../RuneModule';
import { canDismantleInBulk, rowOfRune, spareNumOf } from '../runeValues';

/** Dismantles unworn runes of low levels in bulk, all of them or those of one colour or level. */
export class RuneAllReSolveView extends BasePanel {
  override skinName = 'rune/prefabs/runeAllReSolveView';
  private readonly ui = this.parts({
    colorTabs: TabBarComponent,
    levelTabs: TabBarComponent,
    rewardGroup: Node,
    rewardList: ListView,
    emptyText: Node,
    btn_decompose: GameButton,
  });

  /** The runes whose value is shown, or requested. */
  private previewed = '';

  override updateView(): void {
    const { colorTabs: colors, levelTabs } = this.ui;
    const levels = ['全部', '1', '2', '3'];
    colors.currentIndex = 0;
    levelTabs.currentIndex = 0;
    colors.setData(colorTabs());
    levelTabs.setData(levels.map((text, index) => ({ index, text })));
    let shownFilter = '0_0';
    for (const bar of [colors, levelTabs]) {
      bar.onItemSelectCallback = () => {
        const filter = `${colors.currentIndex}_${levelTabs.currentIndex}`;
        if (filter !== shownFilter) this.draw();
        shownFilter = filter;
      };
    }
    this.draw();
  }

  override addEvents(): void {
    const { DecomposePreviewResponse, DecomposeRResponse } = DecomposeModuleEventType;
    this.onTap(this.ui.btn_decompose, this.onDecompose);
    this.hear(DecomposeModule.Ins, DecomposePreviewResponse, this.onPreview);
    this.hear(DecomposeModule.Ins, DecomposeRResponse, () => this.close());
    // An answer takes several runes one by one. A preview in between would ask for runes that are gone.
    this.hear(RuneModule.Ins, RuneModuleEventType.RuneListUpdate, () => this.timers.after(0, this.draw));
  }

  private get portions(): Portion[] {
    const color = this.ui.colorTabs.currentIndex;
    const level = this.ui.levelTabs.currentIndex;
    return RuneModule.Ins.runeList.flatMap((rune) => {
      const row = rowOfRune(rune);
      if (!row || !canDismantleInBulk(rune)) return [];
      if ((level && row.level !== level) || (color && row.type !== color)) return [];
      return [{ uuid: rune.uuid, num: spareNumOf(rune) }];
    });
  }

  private draw(): void {
    const { portions } = this;
    const { rewardGroup, rewardList, emptyText } = this.ui;
    rewardGroup.active = portions.length > 0;
    emptyText.active = !portions.length;
    const choice = JSON.stringify(portions);
    // The old preview belongs to another choice.
    if (choice !== this.previewed) rewardList.setData([]);
    this.previewed = choice;
    if (portions.length) DecomposeModule.Ins.previewRunes(portions);
  }

  private onPreview(rewards: SReward_GameDef_S2C[]): void {
    this.ui.rewardList.setData(rewards);
  }

  private onDecompose(): void {
    const { portions } = this;
    if (portions.length) DecomposeModule.Ins.decomposeRunes(portions);
    else PopMgr.Ins.show(i18n('无可分解符文'));
  }
}
