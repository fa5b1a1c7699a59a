import { Node } from '#engine/scene/Node';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { EntityType } from '#proxy/proto/CommonProto';

export interface ActView355Hero {
  readonly code: number;
  readonly isSelect: boolean;
  /** Whether a stage reward of this hero can be claimed. */
  readonly redPoint: boolean;
}

/** A hero to whom the player can give gifts. */
export class ActView355HeroItem extends BaseItemRender<ActView355Hero> {
  private readonly ui = this.parts({
    heroFrame: GameSprite,
    heroFace: GameSprite,
    heroRing: Node,
    heroDot: Node,
  });

  override dataChanged(): void {
    const { code, isSelect, redPoint } = this.data;
    const hero = EntityDataLoader.Ins.getDataLoaderByTypeCode(EntityType.EEntityTypeHero, code);
    this.ui.heroFrame.source = `kit/cell_${hero?.color || 1}`;
    this.ui.heroFace.source = hero?.icon ?? '';
    this.ui.heroRing.active = isSelect;
    this.ui.heroDot.active = redPoint;
  }
}
