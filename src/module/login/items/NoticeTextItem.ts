import type { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

/** Some lines of a long text. */
export class NoticeTextItem extends BaseItemRender<{ text: string }> {
  static settings: readonly string[] = ['label'];

  label: Label | undefined;

  override dataChanged(): void {
    if (this.label) this.label.string = this.data.text;
  }
}
