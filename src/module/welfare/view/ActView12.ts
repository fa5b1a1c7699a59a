import { BTN_COLOR } from '#core/constant/gameCodes';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { ListView } from '#framework/view/list/ListView';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { PopMgr } from '#framework/view/PopMgr';
import { UIEventType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityBasePanel } from '#module/activity/base/ActivityBasePanel';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { CommonRewardView } from '#module/common/views';
import { dueIn } from '#rules/activities/activityRule';
import { loginDayState, sevenDays } from '#rules/activities/sevenDays';
import { i18n } from '#runtime/i18n';
import type { SevenDayRecord } from '../items/ActView12Component';
import { statuses } from '../states';

const SHOWN_HERO = 41000303;
const LAST_DAY = 7;

/** Seven Days: gifts for a newcomer. One tap claims all available ones, and the panel closes when the gains show. */
export class ActView12 extends ActivityBasePanel {
  override skinName = 'activity/prefabs/views/ActView12';
  private readonly ui = this.parts({
    heroDynamicModel: HeroDynamicModel,
    rewardList: ListView,
    getBtn: CommonButtonComponent,
  });
  /** Whether a claim is under way, whose gains are about to show. */
  private isClaiming = false;

  override init(): void {
    this.ui.heroDynamicModel.code = SHOWN_HERO;
  }

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    const part = this.act.read(sevenDays);
    const states = part?.config.days.map((row) => loginDayState(row, part.data)) ?? [];
    const days = part?.config.days.map(({ day, gifts: [itemData] }, place): SevenDayRecord => {
      return { day, isBig: day === LAST_DAY, status: statuses[states[place]], itemData };
    });
    if (days) this.ui.rewardList.setData(days.sort((a, b) => a.day - b.day));
    this.ui.getBtn.color = this.hasReady ? BTN_COLOR.YELLOW : BTN_COLOR.GRAY;
  }

  override addEvents(): void {
    super.addEvents();
    this.onTap(this.ui.getBtn, this.onGet);
    this.hear(UIMgr.Ins, UIEventType.Open, (name) => {
      if (this.isClaiming && name === CommonRewardView.name) this.close();
    });
  }

  override removeEvents(): void {
    super.removeEvents();
    this.isClaiming = false;
  }

  private get hasReady(): boolean {
    return dueIn(sevenDays, this.act.read(sevenDays)).length > 0;
  }

  private onGet(): void {
    if (!this.hasReady) {
      PopMgr.Ins.show(i18n('没有可领取奖励'));
      return;
    }
    this.isClaiming = true;
    this.act.claim({ code: 0 }, (failure) => {
      if (failure) this.isClaiming = false;
    });
  }
}
