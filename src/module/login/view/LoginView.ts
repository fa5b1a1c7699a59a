import { PreloadConfigParser } from '#config/PreloadConfigParser';
import { AgentConfig } from '#core/agent/AgentConfig';
import { AgentEventType, type LoginRefusal } from '#core/agent/AgentEventType';
import { AgentMgr } from '#core/agent/AgentMgr';
import { hostPage } from '#core/agent/HostAgent';
import { canRestart, LoginStageType } from '#core/agent/LoginStageType';
import { LoadingProcessTips, PerformType } from '#core/constant/ClientEnum';
import { ReportType } from '#core/sdk/ReportType';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { SDKMgrEvents } from '#core/sdk/SDKMgrEvents';
import { GuessedProgress } from '#core/utils/GuessedProgress';
import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { ProgressBar } from '#engine/ui/ProgressBar';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseView } from '#framework/view/base/BaseView';
import { keepInSafeArea } from '#framework/view/safeArea';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { i18n } from '#runtime/i18n';
import { UpdateMgr } from '#runtime/UpdateMgr';
import { hasAgreed } from '../agreements';
import { followLoginLink } from '../followLoginLink';
import { LoginMgr } from '../LoginMgr';
import { LoginMgrEventType } from '../LoginMgrEventType';
import { NoticeContentType } from '../NoticeContentType';
import { NoticeBoardPanel } from '../views';
import { LoginBackdrop } from './LoginBackdrop';
import { LoginOptions } from './LoginOptions';

const LOGO = 'login/ui/login/logo/icon_logo.png';
const ADVICE_COLOR = '#3D5F5D';
const PUBLISHERS_X = 15;
/** Seconds that the full bar stays. */
const FULL_BAR_TIME = 0.5;
/** Maximum step of the bar per frame once the game has started. */
const MAX_END_STEP = 0.1;
const FADE_TIME = 0.25;
/** Error code of the login server after which the player may try again. */
const RETRY_ERROR = 10195;
/** Error codes of the game server: another device has logged in to the account before this one got in. */
const TAKEN_OVER: ReadonlySet<number | undefined> = new Set([10007, 10143]);

/**
 * The login screen, from the first tables to the game's main screens. It shows the login's progress, asks for the
 * agreements and, after a failure, tries again at a tap anywhere. With auto-login off the player chooses the server.
 */
export class LoginView extends BaseView {
  override skinName = 'login/prefabs/view/login/loginView';
  override isPlayDefaultCloseSound = false;
  private readonly ui = this.parts({
    loginView: GameButton,
    lb_version: Label,
    cur_version_lb: Label,
    sp_logo: GameSprite,
    loadingBarInfo: Node,
    tipText: Label,
    rectBg: ProgressBar,
    percentText: Label,
    publishers: Node,
    gp_publish: Node,
    btn_16age: GameButton,
    tipText2: Label,
    tipText2_1: Label,
    gp_opt: Node,
    front: Node,
  });
  private readonly backdrop = new LoginBackdrop();
  private options: LoginOptions | undefined;
  private readonly progress = new GuessedProgress(FULL_BAR_TIME);
  /** Whether the tables that the login needs are loaded. */
  private isPreloaded = false;
  private sdkError = '';
  private fading: Tween<Node> | undefined;

  private get isManual(): boolean {
    return Boolean(SDKMgr.Ins.getPerformConfig(PerformType.CloseAutoLogin, 0));
  }

  override init(root: Node): void {
    this.backdrop.init(root);
    keepInSafeArea(this.ui.front);
    this.ui.rectBg.node.active = false;
    this.showStage(LoginMgr.Ins.loginStageType);
    SDKMgr.Ins.nodeRecord(ReportType.LoadLoginViewDone);
  }

  /** Also called at a retry, which repeats the whole login. */
  override initRunData(): void {
    const { ui } = this;
    ui.lb_version.string = '';
    ui.cur_version_lb.string = '';
    ui.sp_logo.source = SDKMgr.Ins.getPerformConfig(PerformType.LogoImg, LOGO);
    this.showControls();
    this.showPublishers();
    this.backdrop.initRunData();
    const color = SDKMgr.Ins.getPerformConfig(PerformType.LoginFontArgs, ADVICE_COLOR);
    ui.tipText2.node.color = color;
    ui.tipText2_1.node.color = color;
    this.isPreloaded = false;
    LoginMgr.Ins.LoadPreloadConifg(() => this.onPreloaded());
  }

  override addEvents(): void {
    // A restart closes all views of a layer, but returns to this one.
    UIMgr.Ins.addCloseExclude(LoginView);
    this.backdrop.run();
    const [login, agent] = [LoginMgr.Ins, AgentMgr.Ins];
    this.hear(login, LoginMgrEventType.StageChanged, this.showStage);
    this.hear(login, LoginMgrEventType.GetServerListSucceed, this.onLogin);
    this.hear(login, LoginMgrEventType.LoginGameServerSucceed, this.onEnterGame);
    this.hear(login, LoginMgrEventType.StartGame, this.onGameStart);
    this.hear(login, LoginMgrEventType.AgreeProtocol, this.onAgreed);
    this.hear(login, LoginMgrEventType.unselectedServer, this.onNoServer);
    this.hear(login, LoginMgrEventType.Maintained, this.onMaintained);
    this.hear(agent, AgentEventType.AgentConfigAllLoadDone, this.onChannelReady);
    this.hear(agent, AgentEventType.LoginGameError, this.onGameServerLost);
    this.hear(agent, AgentEventType.LoginLoginError, this.onLoginRefused);
    this.hear(SDKMgr.Ins, SDKMgrEvents.SdkLoginFaild, this.onSdkFailed);
    this.onTap(this.ui.btn_16age, this.onAgeRating);
    this.onTap(this.ui.loginView, this.onRetry);
  }

  /** Called each frame while the bar runs. */
  onLateUpdate(dt: number): void {
    if (!(dt > 0)) return;
    const isOver = this.progress.step(dt);
    this.showProgress();
    if (!isOver) return;
    this.stopBar();
    this.close();
  }

  override onClose(): void {
    this.stopBar();
    this.backdrop.stop();
    this.options?.dispose();
    this.options = undefined;
    this.isPreloaded = false;
    UIMgr.Ins.removeCloseExclude(LoginView);
  }

  override animateClosing(done: () => void): void {
    this.fading = tween(this.root).to(FADE_TIME, { opacity: 0 }).call(done).start();
  }

  override stopAnimation(): void {
    this.fading?.stop();
    this.root.opacity = 255;
  }

  private onPreloaded(): void {
    if (!this.isInit) return;
    this.isPreloaded = true;
    this.showVersions();
    this.doLogin();
  }

  /** Applies the channel's settings. The login manager then opens this view again, which starts the login. */
  private onChannelReady(): void {
    this.showControls();
    this.showPublishers();
  }

  private doLogin(): void {
    if (!this.isPreloaded || !AgentConfig.Ins.loadAgentSucc) return;
    // The view may have been opened only to show a failure.
    if (canRestart(LoginMgr.Ins.loginStageType)) return;
    const login = () => {
      if (!this.isManual) this.startBar();
      if (!followLoginLink()) LoginMgr.Ins.doLogin();
    };
    if (hostPage.loadMain) hostPage.loadMain(login);
    else login();
  }

  /** Asks for the agreements, unless the account has accepted them or the channel doesn't require them. */
  private onLogin(): void {
    const wanted = Number(SDKMgr.Ins.getPerformConfig(PerformType.UserProtocol, 0));
    const always = SDKMgr.Ins.getPerformConfig(PerformType.ForceUserProtocol, 0);
    if (!(wanted > 0) || (!always && hasAgreed())) {
      this.onAgreed();
      return;
    }
    const type = wanted === 1 ? NoticeContentType.UserProto : NoticeContentType.UserAndPrivacy;
    UIMgr.Ins.open(NoticeBoardPanel, UILayerType.View, { type, autoShowPrivacy: true });
  }

  private onAgreed(): void {
    if (!this.isManual) LoginMgr.Ins.doConnectServer();
  }

  private onEnterGame(): void {
    if (this.isManual) {
      this.showTip(LoginStageType.PreLoadGameRes);
      this.ui.loadingBarInfo.active = true;
      this.ui.gp_opt.active = false;
      this.startBar();
    }
    this.showVersions();
  }

  private onGameStart(): void {
    this.progress.finish(MAX_END_STEP);
    // A server's refusal stops the bar, even if another server then accepts the player.
    this.runBar();
  }

  private showStage(stage: LoginStageType): void {
    this.showTip(stage);
    // After the tap on the start button, only this bar shows the progress.
    if (!this.options?.isShown) this.ui.loadingBarInfo.active = true;
    if (canRestart(LoginMgr.Ins.loginStageType)) this.stopBar();
  }

  private showTip(stage: LoginStageType): void {
    const { tipText } = this.ui;
    const tip = LoadingProcessTips[stage]?.tips;
    if (tip) tipText.string = i18n(tip);
    if (stage === LoginStageType.LoadingSdkFaild && this.sdkError) tipText.string += `\n${this.sdkError}`;
  }

  private onSdkFailed(message: unknown): void {
    this.sdkError = String(message || 'errMsg is none');
    this.showTip(LoginStageType.LoadingSdkFaild);
  }

  private onNoServer(): void {
    this.offerAgain(i18n('缺少有效的服务器信息！'));
  }

  private onMaintained(): void {
    this.offerAgain(i18n('服务器正在维护中！'));
  }

  private offerAgain(tip: string): void {
    this.ui.tipText.string = tip;
    this.showControls();
    this.stopBar();
  }

  private onLoginRefused(refusal?: LoginRefusal): void {
    if (refusal?.errorCode !== RETRY_ERROR && refusal?.errorMsg !== 'LoginRTimeout') return;
    this.showControls();
    this.stopBar();
  }

  /** Offers another try, unless the game has started: it reconnects by itself. */
  private onGameServerLost(refusal?: LoginRefusal): void {
    if (LoginMgr.Ins.loginStageType === LoginStageType.StartGame) return;
    this.showControls();
    if (TAKEN_OVER.has(refusal?.errorCode)) this.ui.tipText.string += `\n${i18n('该账号已在其他地方登录')}`;
  }

  private onAgeRating(): void {
    UIMgr.Ins.open(NoticeBoardPanel, UILayerType.View, { type: NoticeContentType.Age16 });
  }

  private onRetry(): void {
    if (!canRestart(LoginMgr.Ins.loginStageType)) return;
    this.startBar();
    LoginMgr.Ins.start();
    this.showVersions();
  }

  /** Shows the status text and bar or, with auto-login off, the controls to choose a server and start. */
  private showControls(): void {
    const { gp_opt, loadingBarInfo } = this.ui;
    loadingBarInfo.active = true;
    gp_opt.active = this.isManual;
    if (!this.isManual) {
      LoginMgr.Ins.skipGuide = Boolean(SDKMgr.Ins.getPerformConfig(PerformType.CloseGuide, false));
      return;
    }
    this.options ??= new LoginOptions(gp_opt);
    this.options.show(() => {
      loadingBarInfo.active = false;
    });
  }

  private showPublishers(): void {
    const { gp_publish, publishers } = this.ui;
    const lines = Array.from({ length: 8 }, (_, i) =>
      SDKMgr.Ins.getPerformConfig<string>(PerformType.publishInfo0 + i, ''),
    );
    gp_publish.getComponentsInChildren(Label).forEach((label, i) => {
      label.string = lines[i];
    });
    gp_publish.x = PUBLISHERS_X;
    publishers.active = lines.some(Boolean);
  }

  private showVersions(): void {
    const game = AgentMgr.Ins.loginGameR;
    if (game) this.ui.cur_version_lb.string = `[S${game.codeVersion}_${game.configVersion}]`;
    const { jsVer, packageVer, resourceVer } = AgentConfig.Ins;
    const tables = `${PreloadConfigParser.branch ?? ''}${PreloadConfigParser.version}`;
    this.ui.lb_version.string = `[C${jsVer}.${packageVer}_R${resourceVer}_N${tables}]`;
  }

  private startBar(): void {
    this.progress.start();
    this.showProgress();
    this.runBar();
  }

  private runBar(): void {
    this.ui.rectBg.node.active = true;
    UpdateMgr.Ins.addLateUpdateHandler(this);
  }

  /** Stops the bar at its present value. */
  private stopBar(): void {
    UpdateMgr.Ins.removeLateUpdateHandler(this);
  }

  private showProgress(): void {
    const { value } = this.progress;
    this.ui.rectBg.progress = value;
    this.ui.percentText.string = `${Math.floor(100 * value)}%`;
  }
}
