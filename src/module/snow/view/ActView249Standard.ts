import { REWARD_STATUS } from '#core/constant/gameCodes';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { ActivityBasePanel } from '#module/activity/base/ActivityBasePanel';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { snowField } from '#rules/activities/snowField';
import { i18n } from '#runtime/i18n';
import { claimTarget } from '../claimTarget';
import type { SnowTargetRow } from '../items/ActView249StandardComp';

const { AVAILABLE, RECEIVED, UNAVAILABLE } = REWARD_STATUS;

/** Goals of the Snowmen: the target snowman of each field, and its reward. */
export class ActView249Standard extends ActivityBasePanel {
  override skinName = 'activity/prefabs/views/249/ActView249Standard';
  private readonly ui = this.parts({ list: ScrollerListComponent });

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    const part = this.act.read(snowField);
    if (!part) return;
    const { targeted, maxLevel } = part.data;
    const rows = part.config.fields.map(({ code: id, gifts: rewards, wanted: level }): SnowTargetRow => {
      const status = targeted.includes(id) ? RECEIVED : maxLevel >= level ? AVAILABLE : UNAVAILABLE;
      const btnFunc = () => {
        if (status === AVAILABLE) claimTarget(this.act, () => this.close(false));
        else PopMgr.Ins.show(i18n(status === RECEIVED ? '已领取' : '未完成'));
      };
      const bg = status === RECEIVED ? 'kit/card_sunk' : undefined;
      return { id, title: '', rewards, status, bg, btnFunc, ext: { level } };
    });
    this.ui.list.setData(rows);
  }

  /** Does nothing: the page below shows the gains. */
  override commonOperationHandle(): void {}
}
