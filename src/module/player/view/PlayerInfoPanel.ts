import { HeroFormationChangePosItemComp } from '#component/hero/HeroFormationChangePosItemComp';
import { AgentMgr } from '#core/agent/AgentMgr';
import { PerformType } from '#core/constant/ClientEnum';
import { NativeCaller } from '#core/sdk/NativeCaller';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { CmdType } from '#core/sdk/SdkInterface';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { showDot } from '#framework/service/notice/showDot';
import { BasePanel } from '#framework/view/base/BasePanel';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { findViewRef } from '#framework/view/viewRef';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { HeroModule } from '#module/hero/HeroModule';
import { NoticeType } from '#module/notice/NoticeType';
import { i18n } from '#runtime/i18n';
import { MasterCard } from '../items/MasterCard';
import { PlayerHeader } from '../items/PlayerHeader';
import { PlayerModule, PlayerModuleEventType } from '../PlayerModule';
import { playerTies } from '../playerTies';
import { mustWaitForName } from '../renaming';

/** The screens that buttons open at once. */
const screens = {
  btn_changeAvatar: 'ModifyAvatarPanel',
  btn_setting: 'SettingPanel',
  btn_giftCode: 'ActView14',
  btn_switchServer: 'LoginServersPanel',
  btn_announce: 'AnnouncementPanel',
  btn_liveSteam: 'GameLiveSteamEntrance',
  btn_bindPhone: 'BindPhonePanel',
} as const;

type Opener = keyof typeof screens;

/** Position of a button's red dot. */
const DOT_POSITION = { x: 62, y: 32, scale: 0.8 };

const open = (screen: string) => UIMgr.Ins.open(screen, UILayerType.View);
const settingOf = (type: PerformType, fallback = 0) => Number(SDKMgr.Ins.getPerformConfig(type, fallback));
const isOn = (type: PerformType) => Boolean(SDKMgr.Ins.getPerformConfig<unknown>(type, 0));

/** The signed-in player's own card, with buttons for the account. */
export class PlayerInfoPanel extends BasePanel {
  override skinName = 'player/prefabs/playerInfoPanel';
  private readonly ui = this.parts({
    playerHeader: PlayerHeader,
    playerHead: GameButton,
    formation: HeroFormationChangePosItemComp,
    masterCard: MasterCard,
    btn_changeAvatar: GameButton,
    btn_changeName: GameButton,
    btn_setting: CommonButtonComponent,
    btn_giftCode: CommonButtonComponent,
    btn_kefu: CommonButtonComponent,
    btn_bindPhone: CommonButtonComponent,
    btn_switchServer: CommonButtonComponent,
    btn_announce: CommonButtonComponent,
    btn_collect: CommonButtonComponent,
    btn_liveSteam: CommonButtonComponent,
  });

  override updateView(): void {
    const { ui } = this;
    const { playerInfo } = PlayerModule.Ins;
    if (!playerInfo) return;
    this.showHeader();
    ui.formation.setData({ uuid2PosMap: HeroModule.Ins.getUuid2BattlePosMap() });
    ui.masterCard.ask(playerInfo.playerId);
    this.showButtons();
  }

  override addEvents(): void {
    const { ui } = this;
    for (const name of Object.keys(screens) as Opener[]) this.onTap(ui[name], () => open(screens[name]));
    this.onTap(ui.btn_changeName, () => {
      // The price of the next name depends on the answer for the last one.
      if (!mustWaitForName()) open('ChangeRoleNamePanel');
    });
    this.onTap(ui.btn_kefu, askForHelp);
    this.onTap(ui.btn_collect, collect);
    ui.masterCard.mayConquer = (master) => master > 0;
    ui.masterCard.onConquer = () => {
      if (playerTies.pets?.master()) playerTies.pets.rebel();
      this.close();
    };
    // A late answer about the phone waits for the next opening: its button would push the others away from the finger.
    for (const event of ['PlayerInfoUpdate', 'TiesUpdate'] as const) {
      this.hear(PlayerModule.Ins, PlayerModuleEventType[event], () => this.updateView());
    }
    this.hear(PlayerModule.Ins, PlayerModuleEventType.ExpUpdate, this.showHeader);
    showDot(this, NoticeType.PLAYER_AVATAR, ui.playerHead.node, { x: 62, y: 62, scale: 0.8 });
    showDot(this, NoticeType.LIVE_STEAM_ENTRANCE, ui.btn_liveSteam.node, DOT_POSITION);
    showDot(this, NoticeType.TouTiaoCollect, ui.btn_collect.node, DOT_POSITION);
    showDot(this, NoticeType.BindPhone1, ui.btn_bindPhone.node, DOT_POSITION);
  }

  private showHeader(): void {
    const { playerInfo } = PlayerModule.Ins;
    if (!playerInfo) return;
    this.ui.playerHeader.setData({
      head: { baseInfo: playerInfo, useAutoCB: () => open(screens.btn_changeAvatar) },
      guild: playerTies.guild?.name(),
      stage: HangUpModule.Ins.section,
      server: AgentMgr.Ins.serverName,
    });
  }

  /** Shows the buttons that the channel allows and whose screens exist. */
  private showButtons(): void {
    const { ui } = this;
    const isBookmark = settingOf(PerformType.QQCollect) === 1;
    ui.btn_collect.string = i18n(isBookmark ? '收藏' : '关注');
    const shown: Partial<Record<keyof typeof ui, boolean>> = {
      btn_giftCode: !isOn(PerformType.HideCDKExchange) && findViewRef(screens.btn_giftCode) !== undefined,
      btn_announce: settingOf(PerformType.CloseAnnouncement, 1) === 1,
      btn_collect: isBookmark || settingOf(PerformType.TouTiaoCollect) === 1,
      btn_liveSteam: settingOf(PerformType.LiveSteam) === 1,
      btn_kefu: settingOf(PerformType.HideKefuBtn) !== 1,
      btn_bindPhone: settingOf(PerformType.BindPhone) === 1 && PlayerModule.Ins.hasBindPhoneQualification,
    };
    for (const [name, isShown] of Object.entries(shown)) ui[name as Opener].node.active = isShown;
  }
}

/** Opens the customer service that the channel offers. The game has no screen of its own for it. */
function askForHelp(): void {
  if (isOn(PerformType.KefuInfoSwitch2)) SDKMgr.Ins.sdk.cmd({ type: 'kefu' });
  else if (isOn(PerformType.NativeKefu)) NativeCaller.Ins.call(JSON.stringify({ method: 'kefu' }));
  else PopMgr.Ins.show(i18n('敬请期待'));
}

/** Bookmarks the game on its host, or follows it there. */
function collect(): void {
  const { sdk } = SDKMgr.Ins;
  if (settingOf(PerformType.QQCollect) === 1) {
    for (const type of [CmdType.SaveAppToDesktop, CmdType.ApplyAddToMyApps, CmdType.AddRecentColorSign]) {
      sdk.cmd({ type });
    }
  } else if (settingOf(PerformType.TouTiao) === 1) {
    sdk.cmd({ type: CmdType.Collect, subType: 'attention' }, () =>
      NoticeMgr.Ins.updateNotice(NoticeType.TouTiaoCollect),
    );
  }
}
