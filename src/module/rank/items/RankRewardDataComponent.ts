import { rankMapToImg } from '#core/constant/ClientEnum';
import { Label } from '#engine/text/Label';
import { ScrollView } from '#engine/ui/ScrollView';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import type { RankReward, RankRewardRow } from '../RankTab';

/** Number of ranks that get a medal. */
const MEDALS = 3;
/** Number of rewards that fit side by side; more of them scroll. */
const VISIBLE_REWARDS = 3;
/** Last rank of a range that includes all lower ranks. */
const OPEN_END = 9999;

/** Row with the rewards for a range of ranks. */
export class RankRewardDataComponent extends BaseItemRender<RankRewardRow> {
  private readonly ui = this.parts({
    img_bg: GameSprite,
    lb_rank: Label,
    img_rank: GameSprite,
    rewards: ScrollerListComponent,
  });

  override dataChanged(): void {
    const { img_bg, lb_rank, img_rank, rewards } = this.ui;
    const { rewardInfo, index } = this.data;
    const ground = index < MEDALS ? `phb_img_mcdi${index + 1}` : 'common_img_touxiangditu';
    img_bg.source = ResPathUtils.getCommonTexturePath(`common/${ground}`);
    lb_rank.string = rewardInfo.fixText ?? places(rewardInfo);
    img_rank.source = rankMapToImg[rewardInfo.rank] ?? '';
    rewards.setData(rewardInfo.rewards);
    const scroll = rewards.getComponent(ScrollView);
    if (scroll) scroll.enabled = rewardInfo.rewards.length > VISIBLE_REWARDS;
  }
}

/** "4-10", "11-" or "5"; the first three have medals instead. */
function places({ rankUpper, rankLower }: RankReward): string {
  if (rankLower <= MEDALS) return '';
  if (rankLower <= rankUpper) return String(rankUpper);
  return `${rankUpper}-${rankLower >= OPEN_END ? '' : rankLower}`;
}
