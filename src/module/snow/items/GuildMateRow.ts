import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

export type GuildMate = readonly [name: string, value: number];

/** Rank, name and score of a guild member in an activity. */
export class GuildMateRow extends BaseItemRender<GuildMate> {
  private readonly ui = this.parts({ matePlace: Label, mateName: Label, mateValue: Label });

  override dataChanged(): void {
    const [name, value] = this.data;
    this.ui.matePlace.string = String(this.index + 1);
    this.ui.mateName.string = name;
    this.ui.mateValue.string = NumberFormatUtils.formatNumStyle1(value);
  }
}
