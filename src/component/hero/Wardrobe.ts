import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { type SkinEntry, skinRank } from './SkinCard';

/** Screen with a list of looks, and a figure that wears the chosen one. */
export abstract class Wardrobe<D, L> extends BasePanel<D> {
  protected readonly stage = this.parts({
    heroDynamicModel: HeroDynamicModel,
    qualityBg: GameSprite,
    qualityName: Label,
    attrBg: Node,
    attrList: ListView,
    content: ScrollerListComponent,
  });
  /** Number of cards before the chosen one that the list still shows. */
  protected readonly before: number = 0;
  private looks: readonly L[] = [];
  private index = 0;

  /** Data of a look's card, besides its index and tap handler. */
  protected abstract cardOf(look: L, isChosen: boolean): object;

  /** Draws the chosen look on its wearer. */
  protected abstract drawLook(): void;

  protected get chosen(): L | undefined {
    return this.looks[this.index];
  }

  /** Shows these looks and chooses the one at `index`; without it the choice stays. */
  protected setLooks(looks: readonly L[], index?: number): void {
    this.looks = looks;
    if (index === undefined) this.drawCards();
    else {
      this.index = Math.max(0, index);
      this.stage.content.setData(this.cards());
      this.stage.content.scrollToIndex(Math.max(0, this.index - this.before));
    }
    this.drawLook();
  }

  /** Redraws the cards without scrolling the list. */
  protected drawCards(): void {
    this.stage.content.setData(this.cards(), { keepPlace: true });
  }

  protected drawStage(model: string, color: number, isDefault: boolean): void {
    const { heroDynamicModel, qualityBg, qualityName } = this.stage;
    if (heroDynamicModel.model !== model) heroDynamicModel.model = model;
    qualityBg.source = `kit/tag_${color}`;
    qualityBg.node.active = !isDefault;
    qualityName.string = skinRank(color, isDefault);
  }

  private cards(): SkinEntry[] {
    return this.looks.map((look, index) => ({
      ...this.cardOf(look, index === this.index),
      index,
      onSelect: (chosen) => this.choose(chosen),
    }));
  }

  private choose(index: number): void {
    if (index === this.index) return;
    this.index = index;
    this.drawCards();
    this.drawLook();
  }
}
