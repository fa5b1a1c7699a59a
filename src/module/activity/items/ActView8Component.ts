import { REWARD_STATUS } from '#core/constant/gameCodes';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { EntityLike } from '#framework/service/entity/EntityTypes';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { UIUtils } from '#framework/view/UIUtils';
import { i18n } from '#runtime/i18n';

export interface DayRecord {
  /** Number of the claim, on pages where a tap on the day claims it. */
  readonly code?: number;
  /** Counted from 1. */
  readonly day: number;
  readonly rewardData?: EntityLike;
  readonly status: REWARD_STATUS;
}

const { AVAILABLE, RECEIVED } = REWARD_STATUS;

/** One day of a calendar with its reward. */
export class ActView8Component extends BaseItemRender<DayRecord> {
  private readonly ui = this.parts({
    itemBg: GameSprite,
    dayTips: Label,
    itemIcon: GameSprite,
    itemNum: Label,
    getImg: Node,
  });

  override dataChanged(): void {
    const { ui } = this;
    const { day, rewardData, status } = this.data;
    const isOver = status === RECEIVED;
    ui.dayTips.string = i18n('第${0}天', day);
    const reward = rewardData && EntityDataLoader.Ins.getDataLoader(rewardData);
    ui.itemNum.string = reward && !isOver ? NumberFormatUtils.formatNumStyle1(reward.num) : '';
    ui.itemIcon.source = reward?.icon ?? '';
    const ground = isOver ? 'yiqiandao' : status === AVAILABLE ? 'dangtian' : 'ciri';
    ui.itemBg.source = `activity/ui/8/mrqd_img_${ground}`;
    UIUtils.setGrey(ui.itemIcon.node, isOver);
    ui.getImg.active = isOver;
  }
}
