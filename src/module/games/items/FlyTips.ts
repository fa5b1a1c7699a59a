import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import type { RunTip } from '#rules/activities/skillRuns';
import { i18n } from '#runtime/i18n';

/** A line of the instructions before a run. */
export class FlyTips extends BaseItemRender<RunTip> {
  private readonly ui = this.parts({ tipWords: Label });

  override dataChanged(): void {
    this.ui.tipWords.string = i18n(this.data.words);
  }
}
