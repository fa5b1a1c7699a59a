import { ListView } from '#framework/view/list/ListView';
import { ActivityBasePanel } from '#module/activity/base/ActivityBasePanel';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { snowField } from '#rules/activities/snowField';
import type { SnowLevelRow } from '../items/SnowLevelComp';

/** Levels of the Snowmen, and the points for each. */
export class ActView249Level extends ActivityBasePanel {
  override skinName = 'activity/prefabs/views/249/ActView249Level';
  private readonly ui = this.parts({ levels: ListView });

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    const levels = this.act.read(snowField)?.config.levels ?? [];
    this.ui.levels.setData(levels.map(({ level, points }): SnowLevelRow => ({ level, points })));
  }
}
