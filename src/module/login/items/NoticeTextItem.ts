import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

/** Some lines of a long text. */
export class NoticeTextItem extends BaseItemRender<{ text: string }> {
  private readonly ui = this.parts({ words: Label });

  override dataChanged(): void {
    this.ui.words.string = this.data.text;
  }
}
