import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { i18n } from '#runtime/i18n';

/** A line of what there is to know before a run. */
export class FlyTips extends BaseItemRender<readonly [words: string]> {
  private readonly ui = this.parts({ tipWords: Label });

  override dataChanged(): void {
    this.ui.tipWords.string = i18n(this.data[0]);
  }
}
