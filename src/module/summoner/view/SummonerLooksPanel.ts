import { attrRows } from '#component/attr/attrRows';
import { skinRank } from '#component/hero/SkinCard';
import type { SummonerDermaLO } from '#config/table/player';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import type { SummonerSkinEntry } from '../items/SummonerSkinItem';
import type { SummonerSkinState } from '../SummonerSkinState';
import { SummonerUtils } from '../SummonerUtils';

/** Looks of the summoner side by side, and he himself in the one that is chosen. */
export abstract class SummonerLooksPanel<D = undefined> extends BasePanel<D> {
  protected readonly stage = this.parts({
    heroDynamicModel: HeroDynamicModel,
    qualityBg: GameSprite,
    qualityName: Label,
    attrBg: Node,
    attrList: ListView,
    content: ScrollerListComponent,
  });
  private rows: readonly SummonerDermaLO[] = [];
  private index = 0;

  protected abstract stateOf(row: SummonerDermaLO): SummonerSkinState;

  protected get chosen(): SummonerDermaLO | undefined {
    return this.rows[this.index];
  }

  protected setLooks(rows: readonly SummonerDermaLO[], chosen = 0): void {
    this.rows = rows;
    this.index = Math.max(0, chosen);
    this.stage.content.dataProvider = this.cells();
    this.stage.content.scrollToIndex(this.index);
    this.drawChosen();
  }

  /** The states have changed; each look keeps its place. */
  protected redraw(): void {
    this.stage.content.replaceAll(this.cells());
  }

  protected drawChosen(): void {
    const { chosen, stage } = this;
    if (!chosen) return;
    const { code, color, startDerma, attr } = chosen;
    const isDefault = startDerma === 1;
    const path = SummonerUtils.getSummonerSkinPath(code);
    stage.heroDynamicModel.qualityLevel = SummonerUtils.getSummonerModelQuality();
    if (stage.heroDynamicModel.model !== path) stage.heroDynamicModel.model = path;
    stage.qualityBg.source = `kit/tag_${color}`;
    stage.qualityBg.node.active = !isDefault;
    stage.qualityName.string = skinRank(color, isDefault);
    stage.attrBg.active = !isDefault;
    stage.attrList.replaceAll(isDefault ? [] : attrRows(attr).map((row) => ({ ...row, toFixed: 2 })));
  }

  private cells(): SummonerSkinEntry[] {
    return this.rows.map((itemData, index) => ({
      ...{ itemData, index, isChoose: index === this.index, itemState: this.stateOf(itemData) },
      isDefault: itemData.startDerma === 1,
      onSelect: (chosen) => this.choose(chosen),
    }));
  }

  private choose(index: number): void {
    if (index === this.index) return;
    this.index = index;
    this.redraw();
    this.drawChosen();
  }
}
