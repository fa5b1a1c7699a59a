import { ModuleHelpLO } from '#config/table/guide';
import { AgentConfig } from '#core/agent/AgentConfig';
import { CAN_LEVEL_TO_MODULEID, PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { Widget } from '#engine/layout/Widget';
import { GameButton } from '#extension/game/GameButton';
import { DeviceUtils } from '#extension/utils/DeviceUtils';
import { BasePanel } from '#framework/view/base/BasePanel';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { findViewRef } from '#framework/view/viewRef';
import { openRules } from '#module/common/openRules';
import { TeamFormationModule } from '#module/formation/TeamFormationModule';
import { NoticeType } from '#module/notice/NoticeType';
import { Feature } from '#proxy/proto/CommonProto';
import { AuthButton } from '../AuthButton';
import { friendRequests } from '../friendRequests';
import { FriendViewType } from '../types';
import { FriendMainSubView } from '../views';

const { Friend_Gift, Friend_Can, FriendPet, Friend_Request } = NoticeType;
const PETS_VIEW = 'FriendPetMainPanel';
/** Distance from the window's upper edge to the first tab. */
const [FIVE_TABS_TOP, SIX_TABS_TOP] = [142, 84];
/** Title of the tab with friends on the host platform. */
const [QQ_FRIENDS, WX_FRIENDS] = ['QQ好友', '微信好友'];

const tabs = [
  { index: FriendViewType.Friend, text: '我的好友', notice: Friend_Gift },
  { index: FriendViewType.Can, text: '抢罐头', notice: Friend_Can },
  { index: FriendViewType.Pet, text: '我的萌宠', notice: FriendPet },
  { index: FriendViewType.Recommend, text: '推荐好友' },
  { index: FriendViewType.Request, text: '申请列表', notice: Friend_Request },
];

/** The friends' window. It always opens with the list of friends. */
export class FriendView extends BasePanel {
  override skinName = 'friend/prefabs/friendView';
  private readonly ui = this.parts({
    tabbar: TabBarComponent,
    subViewContent: ViewStackComponent,
    btn_help: GameButton,
  });
  private readonly authButton = new AuthButton(() => this.ui.tabbar.setIndex(FriendViewType.Recommend));
  private _curViewType: FriendViewType | undefined;

  override initRunData(): void {
    const hasHostFriends = DeviceUtils.IsXyx && SDKMgr.Ins.getPerformConfig(PerformType.OneToOneShare, 0);
    const text = AgentConfig.Ins.getAgentCode === 'qq_xyx' ? QQ_FRIENDS : WX_FRIENDS;
    const widget = this.ui.tabbar.getComponent(Widget);
    if (widget) widget.top = hasHostFriends ? SIX_TABS_TOP : FIVE_TABS_TOP;
    this.ui.tabbar.onItemSelectCallback = (index) => this.showPage(index);
    this.ui.tabbar.setData(hasHostFriends ? [...tabs, { index: FriendViewType.WxGame, text }] : tabs);
  }

  override updateView(): void {
    this.ui.tabbar.setIndex(FriendViewType.Friend);
  }

  override addEvents(): void {
    this.onTap(this.ui.btn_help, this.onHelp);
    // Loads the teams that guard cans early, as the pages leave out their heroes.
    for (const feature of Object.values(CAN_LEVEL_TO_MODULEID)) {
      if (feature) TeamFormationModule.Ins.getTeamInfoByModuleId(feature);
    }
    this.hear(UIMgr.Ins, UIEventType.Open, this.placeAuthButton);
    this.hear(UIMgr.Ins, UIEventType.Close, this.placeAuthButton);
    this.placeAuthButton();
  }

  override removeEvents(): void {
    this.authButton.hide();
  }

  override onClose(): void {
    this._curViewType = undefined;
  }

  private showPage(page: FriendViewType): void {
    const { subViewContent } = this.ui;
    if (page === this._curViewType && !subViewContent.isEmpty) return;
    this._curViewType = page;
    if (page === FriendViewType.Friend) friendRequests.friends();
    const pets = page === FriendViewType.Pet ? findViewRef(PETS_VIEW) : undefined;
    if (pets) subViewContent.open(pets);
    else subViewContent.open(FriendMainSubView, { viewType: page });
  }

  /** The host's button lies over all screens, so it is hidden while another screen covers the window. */
  private placeAuthButton(): void {
    const isInFront = UIMgr.Ins.getTopView(UILayerType.View)?.name === this.name;
    const tab = this.ui.tabbar.node.children[FriendViewType.Recommend];
    if (isInFront && tab) this.authButton.show(tab);
    else this.authButton.hide();
  }

  private onHelp(): void {
    const hasRules = this._curViewType === FriendViewType.Pet && ModuleHelpLO.get(Feature.FriendPet);
    openRules(hasRules ? Feature.FriendPet : Feature.Friend);
  }
}
