import type { SpriteFrame } from '#engine/assets/SpriteFrame';
import { Sprite } from '#engine/render/Sprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

/** A texture with the letters of all texts. */
export class GMLetterPage extends BaseItemRender<SpriteFrame> {
  private readonly ui = this.parts({ letters: Sprite });

  override dataChanged(): void {
    this.ui.letters.spriteFrame = this.data;
  }
}
