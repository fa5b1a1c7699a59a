import { ConfigParser } from '#config/ConfigParser';
import { AgentConfig } from '#core/agent/AgentConfig';
import { AgentMgr } from '#core/agent/AgentMgr';
import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { CmdType } from '#core/sdk/SdkInterface';
import { SettingModule, SettingModuleEventType } from '#core/setting/SettingModule';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { type Toggle, ToggleEvent } from '#engine/ui/Toggle';
import { ToggleGroup } from '#engine/ui/ToggleGroup';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { BasePanel } from '#framework/view/base/BasePanel';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { AnnouncementPanel } from '#module/common/views';
import { NoticeContentType } from '#module/login/NoticeContentType';
import { NoticeBoardPanel, UserCenterView } from '#module/login/views';
import { i18n } from '#runtime/i18n';
import { beginAnew } from '../beginAnew';
import { offeredLanguages } from '../languages';

/** Seconds until the power-save screen, in the order of the toggles. The last one stands for "never". */
const IDLE_TIMES = [600, 1200, 1800, Number.MAX_SAFE_INTEGER];

/** Look of a switch: background, colour of the knob, and side of the text. The knob is on the other side. */
const ON = { ground: 'player/ui/sz_img_anjiandi2.png', knob: '#a8ff94', side: 1, word: '开' };
const OFF = { ground: 'player/ui/sz_img_anjiandi.png', knob: '#ffffff', side: -1, word: '关' };
/** Distance of the knob and the text from the switch's centre. */
const SIDE_OFFSET = 30;

const switches = {
  gp_music: ['bgmEnable', SettingModuleEventType.BgmEnableUpdate],
  gp_effect: ['soundEnable', SettingModuleEventType.SoundEnableUpdate],
  gp_shake: ['shakeEnable', SettingModuleEventType.ShakeUpdate],
} as const;

const isOn = (type: PerformType) => Boolean(SDKMgr.Ins.getPerformConfig<unknown>(type, 0));

/** Settings of the device, and buttons for the account. Each change is saved at once. */
export class SettingPanel extends BasePanel {
  override skinName = 'player/prefabs/settingPanel';
  private readonly ui = this.parts({
    gp_music: GameButton,
    gp_effect: GameButton,
    gp_shake: GameButton,
    toggleContainer: ToggleGroup,
    gp_language: Node,
    languages: ToggleGroup,
    gp_bottom_button: Node,
    btn_userAgreement: CommonButtonComponent,
    btn_privacyAgreement: CommonButtonComponent,
    lb_privacyAgreement: GameButton,
    btn_announcement: CommonButtonComponent,
    btn_switchAccount: CommonButtonComponent,
    btn_cancellation: CommonButtonComponent,
    lb_ver1: Label,
  });

  override updateView(): void {
    const { ui } = this;
    for (const name of Object.keys(switches) as (keyof typeof switches)[]) this.drawSwitch(name);
    this.drawIdleTime();
    this.drawLanguage();
    ui.lb_ver1.string = versions();
    const hasAgreements = SDKMgr.Ins.getPerformConfig(PerformType.UserAndPrivacy, 'default') !== '';
    ui.btn_userAgreement.node.active = hasAgreements;
    ui.btn_privacyAgreement.node.active = hasAgreements;
    // Accounts without a platform can always be switched.
    ui.btn_switchAccount.node.active = isOn(PerformType.SwitchAccount) || !AgentConfig.Ins.useThirdSystem;
    ui.btn_cancellation.node.active = isOn(PerformType.NativeLogout);
  }

  override addEvents(): void {
    const { ui } = this;
    const settings = SettingModule.Ins;
    for (const [name, [setting, event]] of Object.entries(switches)) {
      const gp = name as keyof typeof switches;
      this.hear(settings, event, () => this.drawSwitch(gp));
      this.onTap(ui[gp], () => {
        settings[setting] = !settings[setting];
      });
    }
    this.hear(settings, SettingModuleEventType.PowerSaveIdleTimeUpdate, this.drawIdleTime);
    this.hear(ui.toggleContainer.node, ToggleEvent.Toggled, this.onToggleTap);
    this.hear(ui.languages.node, ToggleEvent.Toggled, this.onLanguage);
    this.onTap(ui.btn_announcement, () => UIMgr.Ins.open(AnnouncementPanel, UILayerType.View));
    this.onTap(ui.btn_userAgreement, () => showAgreement(NoticeContentType.UserProto));
    this.onTap(ui.btn_privacyAgreement, () => showAgreement(NoticeContentType.PrivacyProto));
    this.onTap(ui.lb_privacyAgreement, () => {
      if (Number(SDKMgr.Ins.getPerformConfig(PerformType.OpenGM2, 0)) === 1) {
        UIMgr.Ins.open('GMButton', UILayerType.GM);
      }
    });
    this.onTap(ui.btn_switchAccount, () => {
      if (isOn(PerformType.SwitchAccount)) SDKMgr.Ins.sdk.switchAccount();
      else UIMgr.Ins.open(UserCenterView, UILayerType.View);
    });
    this.onTap(ui.btn_cancellation, () => SDKMgr.Ins.sdk.cmd({ type: CmdType.OpenCancelBtn }));
  }

  private drawSwitch(name: keyof typeof switches): void {
    const { ground, knob, side, word } = SettingModule.Ins[switches[name][0]] ? ON : OFF;
    const [back, ball, label] = this.ui[name].node.children;
    const sprite = back.getComponent(GameSprite);
    if (sprite) sprite.source = ground;
    ball.x = -side * SIDE_OFFSET;
    ball.color = knob;
    label.x = side * SIDE_OFFSET;
    const words = label.getComponent(Label);
    if (words) words.string = i18n(word);
  }

  /** Selects the toggle of the saved time. A time without a toggle is replaced by the first one. */
  private drawIdleTime(): void {
    const toggle = this.ui.toggleContainer.toggles[IDLE_TIMES.indexOf(SettingModule.Ins.powerSaveIdleTime)];
    if (toggle) toggle.isChecked = true;
    else [SettingModule.Ins.powerSaveIdleTime] = IDLE_TIMES;
  }

  private onToggleTap(): void {
    const index = this.ui.toggleContainer.toggles.findLastIndex(({ isChecked }) => isChecked);
    if (index < 0) return;
    if (index < IDLE_TIMES.length) SettingModule.Ins.powerSaveIdleTime = IDLE_TIMES[index];
    else PopMgr.Ins.show(i18n('配置不存在'));
  }

  private drawLanguage(): void {
    const offered = offeredLanguages();
    this.ui.gp_language.active = offered.length > 0;
    const toggle = this.ui.languages.toggles[offered.indexOf(SettingModule.Ins.language)];
    if (toggle) toggle.isChecked = true;
  }

  private onLanguage(toggle: Toggle): void {
    const language = offeredLanguages()[this.ui.languages.toggles.indexOf(toggle)];
    if (!language || language === SettingModule.Ins.language) return;
    SettingModule.Ins.language = language;
    beginAnew();
  }
}

const showAgreement = (type: NoticeContentType) =>
  UIMgr.Ins.open(NoticeBoardPanel, UILayerType.View, { type });

/** Versions of the client, resources and tables in one line, those of the server in the next. */
function versions(): string {
  const { jsVer, packageVer, resourceVer } = AgentConfig.Ins;
  const tables = `${ConfigParser.branch ?? ''}${ConfigParser.version}`;
  const { codeVersion = '', configVersion = '' } = AgentMgr.Ins.loginGameR ?? {};
  return `[C${jsVer}.${packageVer}_R${resourceVer}_N${tables}]\n[S${codeVersion}_${configVersion}]`;
}
