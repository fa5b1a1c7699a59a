import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { ActivityBasePanel } from '#module/activity/base/ActivityBasePanel';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { chapterEnds, lastLayer, maze } from '#rules/activities/maze';
import type { ChapterRewards } from '../items/ActView348RewItemComp';

/** Rewards at the end of each chapter of the Skyway. */
export class ActView348RewardView extends ActivityBasePanel {
  override skinName = 'activity/prefabs/views/348/ActView348RewardView';
  private readonly ui = this.parts({ list: ScrollerListComponent });

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    const { chapter = 1, layer = 0 } = this.act.read(maze)?.data ?? {};
    const curId = layer >= lastLayer(chapter) ? chapter : chapter - 1;
    const rows = chapterEnds().map(({ chapterId: rank, rewards }): ChapterRewards => {
      return { rank, curId, rew: rewards };
    });
    this.ui.list.setData(rows, { keepPlace: !params });
  }
}
