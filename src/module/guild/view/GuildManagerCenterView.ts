import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { GuildFlag } from '#component/guild/GuildFlag';
import { GuildLevelUpgradeLO } from '#config/table/guild';
import { TimerManager } from '#core/utils/time/TimerManager';
import { keepTouch } from '#engine/input/keepTouch';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSpine } from '#extension/game/GameSpine';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { showDot } from '#framework/service/notice/showDot';
import { ListView } from '#framework/view/list/ListView';
import { addKeys, ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { commonProgressBar } from '#framework/view/widget/commonProgressBar';
import { openRules } from '#module/common/openRules';
import { EFFECT_TIMEOUT, playOnce } from '#module/magical/items/playOnce';
import { NoticeType } from '#module/notice/NoticeType';
import { Feature } from '#proxy/proto/CommonProto';
import { type GuildMember_Guild_S2C, GuildOperationType } from '#proxy/proto/GuildProto';
import { mayRecruit, mayWrite, operationsOn } from '#rules/guild/rights';
import { guildNoticeInBrief, shownGuildName } from '#rules/guild/words';
import { Attempts } from '#runtime/Attempts';
import { i18n } from '#runtime/i18n';
import { GuildModule, GuildModuleEventType } from '../GuildModule';
import type { CellOf } from '../GuildModuleEventType';
import { guildRequests } from '../guildRequests';
import type { MemberItemComp } from '../items/MemberItemComp';
import { memberLimit } from '../joinRules';
import { byPresence } from '../memberFacts';
import { GuildApplicantListView, GuildLeaveView, GuildTransferringView } from '../views';
import { GuildBasePanel } from './GuildBasePanel';

const labels: Partial<Record<GuildOperationType, string>> = {
  [GuildOperationType.Transfer]: '转让盟主',
  [GuildOperationType.AppointVice]: '任命副盟主',
  [GuildOperationType.RelieveVice]: '降为成员',
  [GuildOperationType.AppointPresbyter]: '任命长老',
  [GuildOperationType.RelievePresbyter]: '降为成员',
  [GuildOperationType.TickOut]: '踢出联盟',
};

/** Distance from a row's button down to its menu, and height of a menu entry. */
const [MENU_GAP, ENTRY_HEIGHT] = [30, 84];

/** Maximum seconds that the two effects before the sign-in's request take, and a second for its way. */
const SIGN_IN_TIME = 2 * EFFECT_TIMEOUT + 1;

/** The guild's office: members, the daily sign-in, and the officers' tasks. */
export class GuildManagerCenterView extends GuildBasePanel {
  override skinName = 'guild/prefabs/view/guildManagerCenterView';
  private readonly ui = this.parts({
    flag: GuildFlag,
    guildNameLb: Label,
    guild_player_count_lb: Label,
    guildDescLb: Label,
    guildLevelLb: Label,
    changeGuildNameBtn: GameButton,
    changeNoticeBtn: GameButton,
    btn_help: GameButton,
    managementBtn: CommonButtonComponent,
    applicationBtn: CommonButtonComponent,
    signInBtn: ColorCostBtnComponent,
    quitBtn: CommonButtonComponent,
    contributionProgressBar: commonProgressBar,
    guildMemberListView: ScrollerListComponent,
    operateGp: ListView,
    maskPanel: GameButton,
    signIn_btn_eff: GameSpine,
    fly_eff01: GameSpine,
    fly_eff02: GameSpine,
    signIn_pro_eff: GameSpine,
  });
  private readonly signIns = new Attempts();
  /** Id of the member whose menu was opened last. */
  private chosen = 0;
  /** The player's position, on which the entries of the menu depend. */
  private position = 0;
  private isPlayingSignIn = false;

  override initRunData(): void {
    guildRequests.members();
    this.isPlayingSignIn = false;
    // If the panel was closed during a sign-in, its effects are still visible.
    const { signIn_btn_eff, fly_eff01, fly_eff02, signIn_pro_eff } = this.ui;
    for (const effect of [signIn_btn_eff, fly_eff01, fly_eff02, signIn_pro_eff]) effect.node.active = false;
    this.closeMenu();
    this.ui.guildMemberListView.setData([]);
    this.showMembers();
    this.showGuild();
    this.showRights();
    this.showSignIn();
  }

  override addEvents(): void {
    const { ui } = this;
    const open = (name: string) => () => UIMgr.Ins.open(name, UILayerType.View);
    this.onTap(ui.changeGuildNameBtn, open('GuildUpdateNameView'));
    this.onTap(ui.changeNoticeBtn, open('GuildUpdateNoticeView'));
    this.onTap(ui.managementBtn, open('GuildUpdateRecruitmentView2'));
    this.onTap(ui.applicationBtn, open(GuildApplicantListView.name));
    this.onTap(ui.quitBtn, open(GuildLeaveView.name));
    this.onTap(ui.signInBtn, this.signIn);
    this.onTap(ui.btn_help, () => openRules(Feature.Guild));
    this.onTap(ui.maskPanel, this.closeMenu);
    const store = GuildModule.Ins;
    this.hear(store, GuildModuleEventType.GetMemberListRResponse, this.showMembers);
    this.hear(store, GuildModuleEventType.GuildOperationTickOut, this.showMembers);
    this.hear(store, GuildModuleEventType.GuildPlayerGuildUpdate, this.showRights);
    this.hear(store, GuildModuleEventType.MemberUpdate, this.showRights);
    this.hear(store, GuildModuleEventType.GuildDetailUpdate, this.showGuild);
    this.hear(store, GuildModuleEventType.SelectGuildMemberOperateBtn, this.openMenu);
    this.hear(store, GuildModuleEventType.GuildDevoteRResponse, this.showSignIn);
    showDot(this, NoticeType.GuildSignIn, ui.signInBtn.node);
    showDot(this, NoticeType.GuildApply, ui.applicationBtn.node);
    this.timers.every(1, this.showSignIn);
  }

  override onClose(): void {
    this.signIns.begin();
  }

  private showGuild(): void {
    const detail = GuildModule.Ins.playerGuildDetail;
    const guild = detail?.guild;
    if (!guild) return;
    const { ui } = this;
    ui.flag.data = guild;
    ui.guildLevelLb.string = `Lv.${guild.level}`;
    ui.guildNameLb.string = shownGuildName(guild.name);
    ui.guild_player_count_lb.string = `${guild.num}/${memberLimit(guild.level)}`;
    ui.guildDescLb.string = guildNoticeInBrief(guild.notice) || i18n('这个盟主很懒什么都没留下。');
    ui.contributionProgressBar.init(detail.exp, GuildLevelUpgradeLO.get(guild.level)?.exp ?? 0);
  }

  private showMembers(): void {
    const members = addKeys(GuildModule.Ins.memberList, ({ baseInfo }) => baseInfo?.playerId);
    this.ui.guildMemberListView.setData(members.sort(byPresence), { keepPlace: true });
    if (!GuildModule.Ins.getMemberByPlayerId(this.chosen)) this.closeMenu();
  }

  private showRights(): void {
    const { position } = GuildModule.Ins;
    if (position !== this.position) this.closeMenu();
    this.position = position;
    const { changeGuildNameBtn, changeNoticeBtn, applicationBtn, managementBtn } = this.ui;
    for (const button of [changeGuildNameBtn, changeNoticeBtn]) button.node.active = mayWrite(position);
    for (const button of [applicationBtn, managementBtn]) button.node.active = mayRecruit(position);
  }

  // --- what can be done with a member ---

  private openMenu(cell: CellOf<GuildMember_Guild_S2C>): void {
    const { operateGp, maskPanel } = this.ui;
    if (operateGp.node.active) {
      this.closeMenu();
      return;
    }
    // Kept for the menu, as an updated list may put another member into this cell.
    const member = cell.data;
    this.chosen = member.baseInfo?.playerId ?? 0;
    const operations = operationsOn(GuildModule.Ins.position, member.position);
    if (!operations.length) {
      PopMgr.Ins.show(i18n('你无权限进行此操作'));
      return;
    }
    const rows = operations.map((operation) => ({
      words: i18n(labels[operation] ?? ''),
      onTap: () => this.choose(operation, member),
      isGrave: operation === GuildOperationType.TickOut,
    }));
    operateGp.setData(rows);
    maskPanel.node.active = true;
    operateGp.node.active = true;
    // Below the row, but inside the panel.
    const { node } = (cell as MemberItemComp).button;
    const lowest = operations.length * ENTRY_HEIGHT + MENU_GAP - this.root.height / 2;
    UIMgr.Ins.ignoreSecondTap();
    operateGp.node.y = Math.max(lowest, this.root.toLocal(node.toWorld()).y - MENU_GAP);
  }

  private closeMenu(): void {
    this.ui.operateGp.node.active = false;
    this.ui.maskPanel.node.active = false;
  }

  private choose(operation: GuildOperationType, member: GuildMember_Guild_S2C): void {
    this.closeMenu();
    if (operation === GuildOperationType.Transfer)
      UIMgr.Ins.open(GuildTransferringView, UILayerType.View, member);
    else guildRequests.operate(operation, member);
  }

  // --- the daily sign-in ---

  /** After the sign-in, the button shows the time until the next one. */
  private showSignIn(): void {
    const { signInBtn } = this.ui;
    const { hasSignedIn } = GuildModule.Ins;
    signInBtn.isGrey = hasSignedIn;
    if (!hasSignedIn) signInBtn.cost = undefined;
    else signInBtn.writeCost('', TimerManager.getFormatBySecond1(TimerManager.untilMidnight()));
  }

  private signIn(): void {
    if (GuildModule.Ins.hasSignedIn) {
      PopMgr.Ins.show(i18n('今日您已进行过签到，明天再来吧！'));
      return;
    }
    if (this.isPlayingSignIn || guildRequests.mustWait('signIn')) return;
    // After the effects it would be midnight, and the sign-in would count for the next day.
    if (TimerManager.untilMidnight() <= SIGN_IN_TIME) {
      guildRequests.signIn();
      return;
    }
    if (SocketMgr.Ins.tellIfOffline()) return;
    this.isPlayingSignIn = true;
    const { signIn_btn_eff, fly_eff01, fly_eff02, signIn_pro_eff } = this.ui;
    this.signIns.begin();
    const send = keepTouch(() => {
      this.isPlayingSignIn = false;
      guildRequests.signIn();
    });
    const isOfficer = mayRecruit(GuildModule.Ins.position);
    this.play(signIn_btn_eff, 'ui_lianmeng_dianji');
    this.play(
      isOfficer ? fly_eff02 : fly_eff01,
      isOfficer ? 'ui_lianmeng_baoza2' : 'ui_lianmeng_baoza1',
      () => this.play(signIn_pro_eff, 'ui_lianmeng_huode', send),
    );
  }

  /** Plays an effect once, then hides it and calls `done`, unless the panel was closed in the meantime. */
  private play(effect: GameSpine, name: string, done?: () => void): void {
    effect.node.active = true;
    const end = this.signIns.bind(() => {
      effect.node.active = false;
      done?.();
    });
    playOnce(effect, `guild/spine/${name}/${name}`, name, end);
  }
}
