import { flash } from '#component/effect/motions';
import { Node } from '#engine/scene/Node';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import type { SnowCell } from './SnowManComp';

/** Ground of a place. It shows a plus while it is empty, and is selected if the dragged snowman can merge there. */
export class SnowManPileComp extends BaseItemRender<SnowCell> {
  private readonly ui = this.parts({ pile: GameSprite, pilePlus: Node, pile_spine: Node });

  override dataChanged(): void {
    this.ui.pile.source = this.isSelect ? 'kit/tile_snow_on' : 'kit/tile_snow';
    this.ui.pilePlus.active = !this.data.level;
  }

  override onDisable(): void {
    super.onDisable();
    this.ui.pile_spine.active = false;
  }

  burst(seconds: number): void {
    flash(this.ui.pile_spine, seconds).start();
  }
}
