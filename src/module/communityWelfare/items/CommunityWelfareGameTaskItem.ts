import { OfferRow } from '#component/ui/row/OfferRow';
import { RowState } from '#component/ui/row/RowState';
import { REWARD_STATUS } from '#core/constant/gameCodes';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { i18n } from '#runtime/i18n';
import { CommunityWelfareModule } from '../CommunityWelfareModule';
import type { ClubGoalRecord } from '../goalRows';

const words: Record<number, string> = {
  [TaskDeed.ActivityGameCommunityPost]: '在游戏圈发帖${0}次',
  [TaskDeed.ActivityGameCommunityLike]: '在游戏圈点赞${0}次',
  [TaskDeed.ActivityGameCommunityComment]: '在游戏圈评论${0}次',
  [TaskDeed.LiveStateDuration]: '直播${0}分钟',
};

/** Row of a task in the club or for streams. */
export class CommunityWelfareGameTaskItem extends BaseItemRender<ClubGoalRecord> {
  private readonly ui = this.parts({ row: OfferRow });

  override dataChanged(): void {
    const { activity, code, deed, target, progress, gifts, status } = this.data;
    const canClaim = status === REWARD_STATUS.AVAILABLE;
    const isOver = status === REWARD_STATUS.RECEIVED;
    this.ui.row.data = {
      state: isOver ? RowState.Done : canClaim ? RowState.Ready : RowState.Open,
      title: i18n(words[deed] ?? '', target),
      note: isOver ? '' : `${Math.min(progress, target)}/${target}`,
      rewards: gifts,
      action: canClaim || isOver ? undefined : i18n('未完成'),
      onTap: canClaim ? () => CommunityWelfareModule.Ins.claim(activity, code) : undefined,
    };
  }
}
