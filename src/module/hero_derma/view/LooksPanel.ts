import { attrRows } from '#component/attr/attrRows';
import { skinRank } from '#component/hero/SkinCard';
import { HeroDermaLO } from '#config/table/heroes';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import type { HeroSkinEntry } from '../items/HeroSkinPanelItem';
import type { Look } from '../looksOf';

/** A wardrobe: the looks of one hero side by side, and he himself in the one that is chosen. */
export abstract class LooksPanel<D> extends BasePanel<D> {
  private readonly stage = this.parts({
    heroDynamicModel: HeroDynamicModel,
    qualityBg: GameSprite,
    qualityName: Label,
    attrBg: Node,
    attrList: ListView,
    content: ScrollerListComponent,
  });
  private looks: readonly Look[] = [];
  private index = 0;

  protected get chosen(): Look | undefined {
    return this.looks[this.index];
  }

  /** Shows these looks; without an index the choice stays. */
  protected setLooks(looks: readonly Look[], index?: number): void {
    this.looks = looks;
    const { content } = this.stage;
    if (index === undefined) content.replaceAll(this.cards());
    else {
      this.index = Math.max(0, index);
      content.dataProvider = this.cards();
      // The one before it shows, too.
      content.scrollToIndex(Math.max(0, this.index - 1));
    }
    this.drawLook();
  }

  /** The chosen look, on its wearer. */
  protected drawLook(): void {
    const { chosen, stage } = this;
    if (!chosen) return;
    const { avaCfg, isDefault } = chosen;
    const { code, model, dermaColor } = avaCfg;
    const path = ResPathUtils.getModelPath(`${model}/${model}`);
    if (stage.heroDynamicModel.model !== path) stage.heroDynamicModel.model = path;
    stage.qualityBg.source = `kit/tag_${dermaColor}`;
    stage.qualityBg.node.active = !isDefault;
    stage.qualityName.string = skinRank(dermaColor, isDefault);
    const gifts = attrRows(isDefault ? undefined : HeroDermaLO.get(code)?.attr);
    stage.attrBg.active = gifts.length > 0;
    stage.attrList.replaceAll(gifts);
  }

  private cards(): HeroSkinEntry[] {
    return this.looks.map((look, index) => ({
      ...{ ...look, index, selected: index === this.index },
      onSelect: (chosen) => this.select(chosen),
    }));
  }

  private select(index: number): void {
    if (index === this.index) return;
    this.index = index;
    this.stage.content.replaceAll(this.cards());
    this.drawLook();
  }
}
