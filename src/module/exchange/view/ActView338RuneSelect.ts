import { RuneLO } from '#config/table/gear';
import { Label } from '#engine/text/Label';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { colorTabs } from '#module/rune/items/colorTabs';
import { RuneModule, RuneModuleEventType } from '#module/rune/RuneModule';
import { rowOfRune } from '#module/rune/runeValues';
import { type RuneSelectData, RuneSelectView } from '#module/rune/view/RuneSelectView';
import { i18n } from '#runtime/i18n';
import type { SwapRune } from '../items/ActView338RuneShowItemComp';
import { runePicks } from '../runePicks';

export enum RuneSelect_Type {
  /** The player's rune to exchange. */
  Put_On = 0,
  /** The rune to get for it. */
  Select = 1,
}

export interface SwapSelectData extends RuneSelectData {
  readonly runeSelectType: RuneSelect_Type;
}

/** Dialog of the Witch Lab for choosing the rune to exchange, or the one to get for it. */
export class ActView338RuneSelect extends RuneSelectView<SwapSelectData> {
  override skinName = 'activity/prefabs/views/ActView338RuneSelect';
  private readonly more = this.parts({ title: Label, colorTabs: TabBarComponent });
  private runeSelectType = RuneSelect_Type.Put_On;

  override initRunData(params: SwapSelectData): void {
    const { title, colorTabs: tabs } = this.more;
    this.runeSelectType = params.runeSelectType;
    this.params = params;
    title.string = i18n(this.isPuttingOn ? '放入符文' : '选择符文');
    this.ui.levelChooser.node.active = this.isPuttingOn;
    tabs.onItemSelectCallback = () => this.updateRuneList();
    tabs.currentIndex = 0;
    tabs.setData(colorTabs());
    this.initScreeningNode();
    this.updateRuneList();
  }

  override addEvents(): void {
    this.hear(RuneModule.Ins, RuneModuleEventType.CloseView, () => this.close());
    this.hear(RuneModule.Ins, RuneModuleEventType.RuneListUpdate, () => this.updateRuneList(true));
  }

  override filterTypeFunc({ type }: Pick<SwapRune, 'type'>): boolean {
    const color = this.more.colorTabs.currentIndex;
    return !color || type === color;
  }

  override updateRuneList(keepPlace = false): void {
    const rows = (this.isPuttingOn ? this.owned : this.others)
      .filter((row) => this.filterTypeFunc(row))
      .sort((a, b) => b.weared - a.weared || b.level - a.level || b.type - a.type);
    this.ui.runeList.setData(rows, { keepPlace });
  }

  private get isPuttingOn(): boolean {
    return this.runeSelectType === RuneSelect_Type.Put_On;
  }

  private get owned(): SwapRune[] {
    return RuneModule.Ins.runeList
      .flatMap((runeData) => {
        const runeConfig = rowOfRune(runeData);
        return runeConfig ? this.rowFor(runeConfig, { runeData, weared: runeData.heroUuid ? 0 : 1 }) : [];
      })
      .filter((row) => this.filterLevelFunc(row));
  }

  /** All other runes of the level of the one to exchange. */
  private get others(): SwapRune[] {
    const { placed } = runePicks() ?? {};
    return RuneLO.store
      .getValues()
      .filter(({ level, code }) => placed && level === placed.level && code !== placed.code)
      .map((row) => this.rowFor(row, { weared: 0 }));
  }

  private rowFor(runeConfig: RuneLO, more: Pick<SwapRune, 'runeData' | 'weared'>): SwapRune {
    const { level, type } = runeConfig;
    return { ...more, runeConfig, level, type, runeSelectType: this.runeSelectType };
  }
}
