import { RuneUnlockLO } from '#config/table/gear';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import type { Rune_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { RuneLevelChooser } from '../items/RuneLevelChooser';
import type { RuneChoice } from '../items/RuneShowItemComp';
import { RuneModule, RuneModuleEventType } from '../RuneModule';
import { rowOfRune } from '../runeValues';

export interface RuneSelectData {
  pos: number;
  /** Rune that the place holds. */
  runeData?: Rune_GameDef_S2C;
  heroUUid: string;
}

/** Lets the player choose a rune for a hero's place. The rune that is worn there comes first. */
export class RuneSelectView<D extends RuneSelectData = RuneSelectData> extends BasePanel<D> {
  override skinName = 'rune/prefabs/runeSelectView';
  protected readonly ui = this.parts({ runeList: ScrollerListComponent, levelChooser: RuneLevelChooser });
  protected slotType = 0;
  protected params: RuneSelectData = { pos: 0, heroUUid: '' };

  override initRunData(params: D): void {
    this.params = params;
    this.slotType = this.getCurIndexByPos(params.pos);
    this.initScreeningNode();
    this.updateRuneList();
  }

  override addEvents(): void {
    const runes = RuneModule.Ins;
    this.hear(runes, RuneModuleEventType.RunePutAndDown, this.onPutOn);
    this.hear(runes, RuneModuleEventType.RunePutDownEvent, this.onPutDown);
    this.hear(runes, RuneModuleEventType.RuneListUpdate, this.onRunes);
  }

  override onClose(): void {
    super.onClose();
    this.ui.levelChooser.hide();
  }

  getCurIndexByPos(pos: number): number {
    return RuneUnlockLO.get(pos)?.type ?? 0;
  }

  initScreeningNode(): void {
    const levels = RuneModule.Ins.runeColorArray;
    this.ui.levelChooser.onChoose = () => this.updateRuneList();
    this.ui.levelChooser.begin(levels, levels.length, true);
  }

  /** Whether a rune passes the level filter, whose last tab is for all levels. */
  filterLevelFunc({ level }: Pick<RuneChoice, 'level'>): boolean {
    const { index } = this.ui.levelChooser;
    return index < 0 || index >= RuneModule.Ins.runeColorArray.length || level === index + 1;
  }

  filterTypeFunc({ type }: Pick<RuneChoice, 'type'>): boolean {
    return type === this.slotType;
  }

  updateRuneList(keepPlace = false): void {
    const { runeData: wornRune } = this.params;
    const unwornRunes = RuneModule.Ins.runeList
      .filter(({ heroUuid }) => !heroUuid)
      .flatMap((rune) => this.rowOf(rune))
      .filter((row) => this.filterLevelFunc(row) && this.filterTypeFunc(row))
      .sort((a, b) => b.level - a.level || b.type - a.type);
    const rows = [...(wornRune ? this.rowOf(wornRune) : []), ...unwornRunes];
    this.ui.runeList.setData(rows, { keepPlace });
  }

  private rowOf(runeData: Rune_GameDef_S2C): RuneChoice[] {
    const { pos, heroUUid, runeData: wornRune } = this.params;
    const runeConfig = rowOfRune(runeData);
    if (!runeConfig) return [];
    const { level, type } = runeConfig;
    return [{ runeData, runeConfig, level, type, heroUUid, pos, have: wornRune !== undefined }];
  }

  /** Late answers about other places only update the list. */
  private onPutOn({ heroUuid, pos }: Rune_GameDef_S2C): void {
    const { params } = this;
    if (heroUuid === params.heroUUid && pos === params.pos) this.close();
    else this.onRunes();
  }

  private onPutDown(): void {
    const { runeData: before } = this.params;
    this.onRunes();
    if (before && !this.params.runeData) this.close();
  }

  /** All runes may have been loaded anew, and the place may hold another one by now. */
  private onRunes(): void {
    const { pos, heroUUid } = this.params;
    const runeData = RuneModule.Ins.getHeroRunes(heroUUid).runeInfo.get(pos);
    this.params = { ...this.params, runeData };
    this.updateRuneList(true);
  }
}
