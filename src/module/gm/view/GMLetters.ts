import { SpriteFrame } from '#engine/assets/SpriteFrame';
import { sharedGlyphs } from '#engine/text/glyphs/sharedGlyphs';
import { BaseView } from '#framework/view/base/BaseView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';

/** Shows the textures with the letters of all texts, as they are now. */
export class GMLetters extends BaseView {
  override skinName = 'gm/prefabs/gm_letters';
  private readonly ui = this.parts({ letters_list: ScrollerListComponent });

  override updateView(): void {
    this.ui.letters_list.setData(sharedGlyphs.textures.map((texture) => new SpriteFrame(texture)));
  }
}
