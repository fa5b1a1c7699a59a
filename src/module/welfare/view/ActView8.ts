import { BTN_COLOR, REWARD_STATUS } from '#core/constant/gameCodes';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityActionType } from '#framework/service/entity/EntityTypes';
import { ListEvent } from '#framework/view/list/Cell';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { NodeUtils } from '#framework/view/NodeUtils';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ActEntranceBgColor } from '#module/activity/ActivityModuleEventType';
import { ActivityBaseView } from '#module/activity/base/ActivityBaseView';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { ClaimWatch } from '#module/activity/base/ClaimWatch';
import type { DayRecord } from '#module/activity/items/ActView8Component';
import { CommonRulerHelperView } from '#module/common/views';
import { dueIn } from '#rules/activities/activityRule';
import { signIn } from '#rules/activities/signIn';
import { i18n } from '#runtime/i18n';

const { AVAILABLE, RECEIVED, UNAVAILABLE } = REWARD_STATUS;

/** Sign-in: a calendar of gifts. One tap claims those of all open days. */
export class ActView8 extends ActivityBaseView {
  override skinName = 'activity/prefabs/views/ActView8';
  protected override readonly windowColor = ActEntranceBgColor.DeepBrown;
  private readonly ui = this.parts({
    signTips: Label,
    helpBtn: GameButton,
    signList: ScrollerListComponent,
    signBtn: CommonButtonComponent,
  });
  private readonly claims = new ClaimWatch();

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    if (params) this.claims.begin();
    const { due } = this;
    const part = this.act.read(signIn);
    if (part) {
      const { count, targeted } = part.data;
      const days = part.config.days.map(([rewardData], place): DayRecord => {
        const day = place + 1;
        const status = targeted.includes(day) ? RECEIVED : day <= count ? AVAILABLE : UNAVAILABLE;
        return { day, status, rewardData };
      });
      const { signList, signTips } = this.ui;
      signList.setData(days, { keepPlace: !params });
      signTips.string = i18n('签到天数：${0}/${1}', targeted.length, days.length);
      const day = targeted.length === count ? Math.max(1, ...targeted) : (due[0] ?? 1);
      if (this.claims.mustScroll(targeted.length)) signList.scrollToIndex(day - 1);
    }
    this.ui.signBtn.color = due.length ? BTN_COLOR.YELLOW : BTN_COLOR.GRAY;
  }

  override addEvents(): void {
    super.addEvents();
    const { signBtn, helpBtn, signList } = this.ui;
    this.onTap(signBtn, this.onSign);
    this.onTap(helpBtn, this.onBtnHelpTap);
    this.hear(signList, ListEvent.ItemTapped, (_, day, node) => {
      const { rewardData } = day as DayRecord;
      const loader = rewardData && EntityDataLoader.Ins.getDataLoader(rewardData);
      loader?.showDetails(EntityActionType.Detial, NodeUtils.placeOf(node));
    });
  }

  /** Shows the help text, which the server sends with the gifts. */
  override onBtnHelpTap(): void {
    const content = this.act.read(signIn)?.config.help;
    if (content?.length) UIMgr.Ins.open(CommonRulerHelperView, UILayerType.View, { content });
  }

  /** Days whose gifts can be claimed. */
  private get due(): number[] {
    return dueIn(signIn, this.act.read(signIn)).map(([day]) => day);
  }

  private onSign(): void {
    const { due } = this;
    if (due.length) this.act.claim({ codeList: due });
    else PopMgr.Ins.show(i18n('已签到'));
  }
}
