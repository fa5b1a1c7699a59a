import type { SpriteFrame } from '#engine/assets/SpriteFrame';
import { Sprite } from '#engine/render/Sprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

/** A page of painted letters. */
export class GMLetterPage extends BaseItemRender<SpriteFrame> {
  private readonly ui = this.parts({ letters: Sprite });

  override dataChanged(): void {
    this.ui.letters.spriteFrame = this.data;
  }
}
