import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BasePanel } from '#framework/view/base/BasePanel';
import type { BaseView } from '#framework/view/base/BaseView';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityModuleEventType } from '#module/activity/ActivityModuleEventType';
import { PowerSaveDescView } from '#module/login/views';
import { NoticeType } from '#module/notice/NoticeType';
import { i18n } from '#runtime/i18n';
import { enterClub, showClubButton } from '../club';
import {
  CommunityWelfareGameClub,
  CommunityWelfareGameSign,
  CommunityWelfareGameTask,
  CommunityWelfareGameVideo,
  CommunityWelfarePublic,
} from '../views';

const { COMMUNITY_WELFARE_SIGN, COMMUNITY_WELFARE_TASK } = NoticeType;

/** Remote switches (`isOn`) can turn off all but the first. */
const tabs = [
  { text: '游戏圈', page: CommunityWelfareGameClub },
  { text: '公众号', page: CommunityWelfarePublic, isOn: PerformType.CommunityWelfarePublic },
  { text: '视频号', page: CommunityWelfareGameVideo, isOn: PerformType.CommunityWelfareVideo },
  {
    text: '签到活动',
    page: CommunityWelfareGameSign,
    isOn: PerformType.CommunityWelfareSign,
    notice: COMMUNITY_WELFARE_SIGN,
  },
  {
    text: '福利活动',
    page: CommunityWelfareGameTask,
    isOn: PerformType.CommunityWelfareTask,
    notice: COMMUNITY_WELFARE_TASK,
  },
];
const CLUB_TAB = 0;

/** Community: the game's club and accounts outside the game, with rewards for following them and taking part. */
export class CommunityWelfareEntrance extends BasePanel {
  override skinName = 'communityWelfare/prefabs/CommunityWelfareEntrance';
  private readonly ui = this.parts({
    tabBar: TabBarComponent,
    viewStack: ViewStackComponent,
    btn_go: CommonButtonComponent,
  });

  override updateView(): void {
    const { tabBar } = this.ui;
    tabBar.onItemSelectCallback = (index) => this.showPage(index);
    tabBar.setData(
      tabs.flatMap(({ text, isOn, notice }, index) =>
        isOn && !SDKMgr.Ins.getPerformConfig(isOn, true) ? [] : [{ index, text: i18n(text), notice }],
      ),
    );
    tabBar.setIndex(CLUB_TAB);
  }

  override addEvents(): void {
    this.onTap(this.ui.btn_go, enterClub);
    this.hear(UIMgr.Ins, UIEventType.Open, this.placeClubButton);
    this.hear(UIMgr.Ins, UIEventType.Close, this.placeClubButton);
    this.hear(ActivityModule.Ins, ActivityModuleEventType.DATA_UPDATE, this.placeClubButton);
  }

  /** Tells the host where to draw its button: over `btn_go`. */
  override onOpenAnimationCompleted(): void {
    super.onOpenAnimationCompleted();
    const { node } = this.ui.btn_go;
    const { x, y } = node.toWorld({ x: -node.width / 2, y: node.height / 2 });
    SDKMgr.Ins.sdk.cmd({ type: 'initGameClubButton', x, y });
    this.placeClubButton();
  }

  private showPage(index: number): void {
    this.ui.btn_go.node.active = index === CLUB_TAB;
    this.ui.viewStack.open(tabs[index].page);
  }

  /** Hides the host's button while another screen is open above this one, because the game can't draw over it. */
  private placeClubButton(): void {
    const page = this.ui.viewStack.getCurView() as (BaseView<never> & { updateBtn?: () => void }) | undefined;
    const isCovered = UIMgr.Ins.getTopView(UILayerType.View) !== this || UIMgr.Ins.isOpen(PowerSaveDescView);
    if (isCovered) showClubButton(false);
    else if (page?.isInit) page.updateBtn?.();
  }
}
