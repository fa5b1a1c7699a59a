import { Label } from '#engine/text/Label';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import type { GuildMate } from '../items/GuildMateRow';

export interface GuildMatesData {
  readonly info: readonly GuildMate[];
  /** Titles of the two columns. */
  readonly titleName: string;
  readonly titleValue: string;
}

/** Ranking of the members of the player's guild by their scores in an activity. */
export class ActView23GuildRankView extends BasePanel<GuildMatesData> {
  override skinName = 'activity/prefabs/views/ActView23GuildRankView';
  private readonly ui = this.parts({ nameTitle: Label, valueTitle: Label, mates: ScrollerListComponent });

  override updateView(data?: GuildMatesData): void {
    if (!data) return;
    this.ui.nameTitle.string = data.titleName;
    this.ui.valueTitle.string = data.titleValue;
    this.ui.mates.setData(data.info);
  }
}
