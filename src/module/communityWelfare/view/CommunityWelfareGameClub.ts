import { REWARD_STATUS } from '#core/constant/gameCodes';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { CommunityWelfareModule } from '../CommunityWelfareModule';
import { enterClub, showClubButton } from '../club';
import { Channel } from '../following';
import { FollowPage } from './FollowPage';

/** Page about the host's club for the game. Players who follow the club claim a reward here. */
export class CommunityWelfareGameClub extends FollowPage {
  override skinName = 'communityWelfare/prefabs/CommunityWelfareGameClub';
  protected readonly channel = Channel.Club;
  private readonly ui = this.parts({ btn_go: CommonButtonComponent });

  override addEvents(): void {
    this.onTap(this.ui.btn_go, () => {
      const { follow } = CommunityWelfareModule.Ins;
      if (follow?.status !== REWARD_STATUS.AVAILABLE) enterClub();
      else CommunityWelfareModule.Ins.claim(ActivityType.GameCommunityTask, follow.code);
    });
  }

  override hide(): void {
    super.hide();
    showClubButton(false);
  }

  /** While the reward is ready, the button that claims it takes the place of the host's button. */
  override updateBtn(): void {
    const { follow } = CommunityWelfareModule.Ins;
    if (!follow) return;
    const canClaim = follow.status === REWARD_STATUS.AVAILABLE;
    this.ui.btn_go.node.active = canClaim;
    showClubButton(!canClaim);
  }
}
