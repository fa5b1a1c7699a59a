import { AgentConfig } from '#core/agent/AgentConfig';
import { AgentEventType } from '#core/agent/AgentEventType';
import { AgentMgr } from '#core/agent/AgentMgr';
import { LoginStageType } from '#core/agent/LoginStageType';
import { LoadingProcessTips, PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { SDKMgrEvents } from '#core/sdk/SDKMgrEvents';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import type { Tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { SocketStatusType } from '#extension/socket/SocketEventType';
import { JumpMgr } from '#framework/service/JumpMgr';
import { SubView } from '#framework/view/base/SubView';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { UIUtils } from '#framework/view/UIUtils';
import { i18n } from '#runtime/i18n';
import { GuideChoice, LoginCacheVo } from '../LoginCacheVo';
import { LoginMgr } from '../LoginMgr';
import { LoginMgrEventType } from '../LoginMgrEventType';
import { NoticeContentType } from '../NoticeContentType';
import { LoginServersPanel, NoticeBoardPanel, UserCenterView } from '../views';

const CACHE_KEY = 'LoginCacheVo';
const BLINK_TIME = 1;

/** Controls of the login while auto-login is off: choose account and server, and start. */
export class LoginOptView extends SubView<void> {
  private readonly ui = this.parts({
    user_btn: GameButton,
    notice_btn: GameButton,
    Node_server: GameButton,
    lb_server: Label,
    guide_btn: GameButton,
    guideSelected: Node,
    gp_start: GameButton,
    lb_desc: Label,
  });
  private blink: Tween<Node> | undefined;
  private sdkError = '';

  override init(node: Node): void {
    super.init(node);
    this.blink = UIUtils.blink(this.ui.lb_desc.node, BLINK_TIME);
    this.showGuideChoice();
    this.showServer();
  }

  override initRunData(): void {
    this.showStage();
  }

  override addEvents(): void {
    const { ui } = this;
    const [login, agent] = [LoginMgr.Ins, AgentMgr.Ins];
    this.hear(login, LoginMgrEventType.StageChanged, this.showStage);
    this.hear(login, LoginMgrEventType.unselectedServer, this.onNoServer);
    this.hear(login, LoginMgrEventType.Maintained, this.onMaintained);
    this.hear(agent, AgentEventType.SelectServerChanged, this.showServer);
    this.hear(agent, AgentEventType.GetLastLoginAccountInfoSuccess, this.onServersKnown);
    this.hear(SDKMgr.Ins, SDKMgrEvents.SdkLoginFaild, this.onSdkFailed);
    this.onTap(ui.user_btn, this.onAccount);
    this.onTap(ui.notice_btn, this.onNotice);
    this.onTap(ui.Node_server, this.onServer);
    this.onTap(ui.guide_btn, this.onGuide);
    this.onTap(ui.gp_start, this.onStart);
    this.blink?.start();
  }

  override removeEvents(): void {
    this.blink?.stop();
  }

  private showStage(): void {
    const stage = LoginMgr.Ins.loginStageType;
    const isReady = stage === LoginStageType.DoLoginSucc;
    const tip = isReady ? i18n('点击开始游戏') : i18n(LoadingProcessTips[stage]?.tips ?? '---');
    const error = stage === LoginStageType.LoadingSdkFaild && this.sdkError;
    this.ui.lb_desc.string = error ? `${tip}\n${error}` : tip;
  }

  private onSdkFailed(message: unknown): void {
    this.sdkError = String(message || 'errMsg is none');
    this.showStage();
  }

  private onServersKnown(): void {
    this.ui.lb_desc.string = i18n('点击开始游戏');
  }

  private onNoServer(): void {
    this.ui.lb_desc.string = i18n('缺少有效的服务器信息！');
  }

  private onMaintained(): void {
    this.ui.lb_desc.string = i18n('服务器正在维护中！');
  }

  private showServer(): void {
    const server = AgentMgr.Ins.selectServer;
    this.ui.lb_server.string = server ? `${server.area} ${server.list_name}` : i18n('正在拉取');
  }

  private onAccount(): void {
    if (AgentConfig.Ins.useThirdSystem) SDKMgr.Ins.sdk.login();
    else JumpMgr.Ins.jumpTo(UserCenterView);
  }

  private onNotice(): void {
    UIMgr.Ins.open(NoticeBoardPanel, UILayerType.View, { type: NoticeContentType.Notice });
  }

  private onServer(): void {
    UIMgr.Ins.open(LoginServersPanel, UILayerType.View);
  }

  /** Offers to skip the tutorial. The player's last choice takes precedence over the channel's setting. */
  private showGuideChoice(): void {
    const { guide_btn, guideSelected } = this.ui;
    const choice = UserCacheMgr.Ins.getGlobalData(CACHE_KEY, LoginCacheVo)?.skipGuide;
    const isTest = AgentConfig.Ins.AGENT_CODE === 'test';
    const isOffered = Boolean(choice || SDKMgr.Ins.getPerformConfig(PerformType.CloseGuide, isTest));
    if (choice) guideSelected.active = choice === GuideChoice.Play;
    guide_btn.node.active = isOffered;
    LoginMgr.Ins.skipGuide = isOffered && !guideSelected.active;
  }

  private onGuide(): void {
    const { guideSelected } = this.ui;
    guideSelected.active = !guideSelected.active;
    LoginMgr.Ins.skipGuide = !guideSelected.active;
    const record = UserCacheMgr.Ins.getGlobalData(CACHE_KEY, LoginCacheVo) ?? new LoginCacheVo();
    record.skipGuide = guideSelected.active ? GuideChoice.Play : GuideChoice.Skip;
    UserCacheMgr.Ins.saveGlobalData(CACHE_KEY, record);
  }

  private onStart(): void {
    if (AgentMgr.Ins.loginStatus < SocketStatusType.PHP_LOGIN_SUCCESS) {
      LoginMgr.Ins.start();
      return;
    }
    LoginMgr.Ins.dispatchEvent(LoginMgrEventType.ClickedTheLoginView);
    // Only hidden, as it must show again after a failure.
    this.root.active = false;
    LoginMgr.Ins.doConnectServer();
  }
}
