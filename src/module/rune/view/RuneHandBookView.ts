import { RuneLO } from '#config/table/gear';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { colorTabs } from '../items/colorTabs';
import type { HandBookRune } from '../items/RuneHandBookItemComp';
import { RuneLevelChooser } from '../items/RuneLevelChooser';
import { RuneModule } from '../RuneModule';

/** Index of the level that is shown first. */
const FIRST_LEVEL_INDEX = 4;

/** All kinds of runes, one level at a time. */
export class RuneHandBookView extends BasePanel {
  override skinName = 'rune/prefabs/runeHandBookView';
  private readonly ui = this.parts({
    colorTabs: TabBarComponent,
    runeList: ScrollerListComponent,
    levelChooser: RuneLevelChooser,
  });

  override initRunData(): void {
    const { colorTabs: tabs, levelChooser } = this.ui;
    levelChooser.onChoose = () => this.draw();
    levelChooser.begin(RuneModule.Ins.runeColorArray, FIRST_LEVEL_INDEX);
    tabs.onItemSelectCallback = () => this.draw();
    tabs.currentIndex = 0;
    tabs.setData(colorTabs());
    this.draw();
  }

  private draw(): void {
    const color = this.ui.colorTabs.currentIndex;
    const level = this.ui.levelChooser.index + 1;
    const rows = RuneLO.store
      .getValues()
      .filter((row) => row.level === level && (!color || row.type === color))
      .sort((a, b) => a.type - b.type)
      .map((runeData): HandBookRune => ({ itemType: 1, runeData }));
    this.ui.runeList.setData(rows);
  }
}
