import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

export interface BoardPlaceVo {
  readonly x: number;
  readonly y: number;
  readonly isStart: boolean;
}

/** A place of the dice board's path. */
export class BoardPlace extends BaseItemRender<BoardPlaceVo> {
  private readonly ui = this.parts({ slab: GameSprite });

  override dataChanged(): void {
    const { x, y, isStart } = this.data;
    Object.assign(this.node, { x, y, zIndex: -Math.floor(y) });
    this.ui.slab.source = isStart ? 'thing/place_start' : 'thing/place_path';
  }
}
