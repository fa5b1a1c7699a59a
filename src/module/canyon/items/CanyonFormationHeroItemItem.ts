import { BaseItem } from '#component/ui/item/BaseItem';
import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import type { DressedHero } from '#module/hero/HeroDataLoader';
import { HeroModule } from '#module/hero/HeroModule';
import { showFaceOnly } from '#module/MineClearance/items/showFaceOnly';
import { EntityType } from '#proxy/proto/CommonProto';

export interface CanyonFormationHero {
  readonly code: number;
  readonly uuid: string;
  /** Code of the skin that the hero wears. */
  readonly dermaCode?: number;
}

export interface CanyonFormationHeroData {
  readonly hero: CanyonFormationHero;
  readonly onSelect?: (entry: CanyonFormationHeroData) => void;
  /** The hero's place in the team, if it has one. */
  readonly formationPos?: number;
  /** The hero's level in this mode; by default its own. */
  readonly level?: number;
}

/** A hero that may join the team: picture, level, and a tick if it has joined. */
export class CanyonFormationHeroItemItem extends BaseItemRender<CanyonFormationHeroData> {
  private readonly ui = this.parts({ heroCell: BaseItem, levelText: Label, chosen: Node });

  override onLoad(): void {
    super.onLoad();
    showFaceOnly(this.ui.heroCell);
    this.hear(this.node, TouchType.TOUCH_END, () => this.data.onSelect?.(this.data));
  }

  override dataChanged(): void {
    const { hero, formationPos, level = HeroModule.Ins.getHero(hero.uuid)?.level ?? 0 } = this.data;
    const { code, uuid, dermaCode } = hero;
    const dressed: DressedHero = { type: EntityType.EEntityTypeHero, code, uuid, dermaCode };
    this.ui.heroCell.loader = EntityDataLoader.Ins.getDataLoader(dressed);
    this.ui.levelText.string = level ? `Lv.${level}` : '';
    this.ui.chosen.active = Boolean(formationPos);
  }
}
