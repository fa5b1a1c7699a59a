import { constNumber } from '#config/constants';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { RequestGate } from '#extension/socket/RequestGate';
import type { RequestFailure } from '#extension/socket/RequestWaiter';
import { showDot } from '#framework/service/notice/showDot';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { openRules } from '#module/common/openRules';
import { GuildModule } from '#module/guild/GuildModule';
import { GuildBaseView } from '#module/guild/view/GuildBaseView';
import { NoticeType } from '#module/notice/NoticeType';
import { isMe } from '#module/player/isMe';
import { ShopMgr } from '#module/shop/ShopMgr';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import { WarKind, WarPhase } from '#proxy/proto/GuildProto';
import type { GetBattleDetailR_GuildWar_S2C } from '#proxy/proto/GuildWarProto';
import { ShopType } from '#proxy/proto/ShopProto';
import { i18n } from '#runtime/i18n';
import type { Battlefield } from '../battlefield/Battlefield';
import { GuildWarBattleMgr } from '../battlefield/GuildWarBattleMgr';
import { GuildWarEventType, GuildWarModule } from '../GuildWarModule';
import { openPeakZone, tellClosedZone } from '../peakZone';
import { noteSeen, type SeenResult, unseenResult } from '../seenResults';
import { PhaseNameMap } from '../types/GuildWarType';
import { GuildWarScheduleView } from '../views';
import { warNow } from '../WarTimes';
import { warRequests } from '../warRequests';
import { GuildWarMainFightingInfoSubView } from './main/GuildWarMainFightingInfoSubView';
import { GuildWarMainFormatBtnSubView } from './main/GuildWarMainFormatBtnSubView';
import { GuildWarMainLightingSubView } from './main/GuildWarMainLightingSubView';
import { GuildWarMainTopSubView } from './main/GuildWarMainTopSubView';

/** Seconds from the last duel to the result. */
const OpenResultViewDelayTimer = 4;
/** Seconds after the end of a phase when the next one has surely begun, as there may be gaps. */
const MAX_PHASE_GAP = 10;
/** Seconds between updates of the roads while members sign up. */
const UPDATE_INTERVAL = 15;

/** Opens a screen after its request, or at once with the known data if the same request is pending already. */
const unlessLost = (open: () => void) => (failure?: RequestFailure) => {
  if (!failure || failure.reason === 'unsent') open();
};

const viewGate = new RequestGate();

const tellLocked = () => PopMgr.Ins.show(i18n('您该轮联赛阵容已锁定，无法进行操作'));

/** The main screen of a running war: the phase, what the player can do now, and the field where the guilds fight. */
export class GuildWarMain2View extends GuildBaseView {
  override skinName = 'guild_war/prefabs/view/guild_war_main_view_2';
  override isOpaque = true;
  private readonly ui = this.parts({
    cur_phase_lb: Label,
    next_phase_count_down_lb: Label,
    match_lb: Node,
    help_btn: GameButton,
    back_btn: GameButton,
    apply_btn: CommonButtonComponent,
    format_btn: CommonButtonComponent,
    schedule_btn: GameButton,
    war_log_btn: GameButton,
    battle_team_btn: GameButton,
    shop_btn: GameButton,
    rank_btn: GameButton,
    peakedness_btn: GameButton,
    open_member_node_2: GameButton,
  });
  readonly guildWarMainTopSubView = new GuildWarMainTopSubView();
  readonly guildWarMainFightingInfoSubView = new GuildWarMainFightingInfoSubView();
  readonly guildWarMainFormatBtnSubView = new GuildWarMainFormatBtnSubView();
  readonly guildWarMainLightingSubView = new GuildWarMainLightingSubView();
  protected readonly battlefield: Battlefield = new GuildWarBattleMgr();
  /** The phase at the last update of the screen. */
  private phase = GuildWarModule.Ins.getCurPhaseInfo();
  /** Server time of the last request for the war's state, in seconds. */
  private requestedAt = 0;
  private isShown = false;
  /** A result has to be shown, but its data is still missing. */
  private isResultDue = false;

  private get panels() {
    return [
      this.guildWarMainTopSubView,
      this.guildWarMainFightingInfoSubView,
      this.guildWarMainFormatBtnSubView,
      this.guildWarMainLightingSubView,
    ];
  }

  override init(root: Node): void {
    for (const panel of this.panels) panel.init(root);
    this.battlefield.init(root);
  }

  override initRunData(): void {
    this.isShown = true;
    this.phase = GuildWarModule.Ins.getCurPhaseInfo();
    this.tick();
    this.timers.every(1, this.tick);
    for (const panel of this.panels) panel.initRunData();
    this.checkResult();
  }

  override addEvents(): void {
    const { ui } = this;
    const store = GuildWarModule.Ins;
    for (const panel of this.panels) panel.show();
    this.battlefield.addEvents();
    this.hear(store, GuildWarEventType.GuildWarStatusUpdate, this.followPhase);
    this.hear(store, GuildWarEventType.SelfGuildInfoUpdate, this.showPhase);
    this.hear(store, GuildWarEventType.GuildWarOver, this.waitForResult);
    tellClosedZone((source, event, handler) => this.hear(source, event, handler));
    this.onTap(ui.help_btn, () => openRules(Feature.GuildWar));
    this.onTap(ui.back_btn, () => this.close());
    this.onTap(ui.apply_btn, this.enroll);
    this.onTap(ui.format_btn, this.openTeam);
    this.onTap(ui.schedule_btn, () => UIMgr.Ins.open(GuildWarScheduleView, UILayerType.View));
    this.onTap(ui.war_log_btn, this.openLog);
    this.onTap(ui.battle_team_btn, this.openBattles);
    this.onTap(ui.shop_btn, () => ShopMgr.Ins.openByType({ shopType: ShopType.ShopTypeDerma }));
    this.onTap(ui.rank_btn, this.openRanks);
    this.onTap(ui.peakedness_btn, () => openPeakZone(this, this.phase.status <= WarPhase.Close));
    this.onTap(ui.open_member_node_2, this.openOpponent);
    showDot(this, NoticeType.GuildWarApply, ui.apply_btn.node);
  }

  override removeEvents(): void {
    for (const panel of this.panels) panel.hide();
    this.battlefield.removeEvents();
  }

  override onClose(): void {
    this.isShown = false;
  }

  override destroy(): void {
    for (const panel of this.panels) panel.dispose();
    this.battlefield.dispose();
    super.destroy();
  }

  // --- each second ---

  private tick(): void {
    this.battlefield.mainLoop();
    for (const panel of this.panels) if (panel.isInit) panel.mainLoop();
    const { phase: last } = this;
    this.phase = GuildWarModule.Ins.getCurPhaseInfo();
    const { status, startDt } = this.phase;
    // Not by its kind: while the page is hidden, a whole round may pass.
    if (startDt !== last.startDt)
      GuildWarModule.Ins.dispatchEvent(GuildWarEventType.GuildWarStatusUpdate, last.status, status);
    if (!this.isShown) return;
    if (status === WarPhase.Adjust && warNow() >= this.requestedAt + UPDATE_INTERVAL) this.requestInfo();
    this.showPhase();
    if (this.isResultDue && this.visible) this.checkResult();
  }

  private followPhase(before: WarPhase, now: WarPhase): void {
    warRequests.times();
    this.requestInfo();
    if (now === WarPhase.Close) this.close();
    // What the player changes there from now on no longer counts for this round.
    const isLocked = before === WarPhase.Adjust && now > before && GuildWarModule.Ins.self?.selfEnrolled;
    if (isLocked && UIMgr.Ins.isOpen('HeroFormationView')) tellLocked();
    if (now < WarPhase.Battle) return;
    warRequests.records();
    warRequests.battles();
    // The result is shown even if the end of the battle was missed.
    if (now > WarPhase.Battle && !this.timers.has(this.checkResult)) this.waitForResult();
  }

  private requestInfo(): void {
    this.requestedAt = warNow();
    warRequests.info();
  }

  private showPhase(): void {
    const store = GuildWarModule.Ins;
    const { status, endDt } = store.getCurPhaseInfo();
    const next = store.getCurPhaseInfoByTime(endDt + MAX_PHASE_GAP);
    const timeLeft = TimerManager.getFormatBySecond1(next.startDt - warNow());
    const { cur_phase_lb, next_phase_count_down_lb } = this.ui;
    cur_phase_lb.string = i18n('当前${0}进行中', i18n(PhaseNameMap[status as WarPhase]));
    next_phase_count_down_lb.string = i18n(
      '${0}进入${1}',
      timeLeft,
      i18n(PhaseNameMap[next.status as WarPhase]),
    );
    this.showEnrolment(status);
  }

  private showEnrolment(phase: WarPhase): void {
    const { apply_btn, match_lb } = this.ui;
    const isMatched = phase > WarPhase.GuildMatch;
    apply_btn.node.active = isMatched;
    match_lb.active = !isMatched;
    const isEnrolled = GuildWarModule.Ins.self?.selfEnrolled === true;
    const isOver = phase > WarPhase.Adjust;
    const color = isEnrolled ? BTN_COLOR.BLUE : isOver ? BTN_COLOR.GRAY : BTN_COLOR.YELLOW;
    if (apply_btn.color !== color) apply_btn.color = color;
    // White, as on the blue button beside it.
    if (isEnrolled && apply_btn.label) apply_btn.label.node.color = '#ffffff';
    const isMissed = isOver && !this.isFromOtherGuild;
    apply_btn.string = i18n(isEnrolled ? '已报名' : isMissed ? '未报名' : '报名');
  }

  /** Whether the player signed up last with another guild. */
  private get isFromOtherGuild(): boolean {
    const { guildId } = GuildWarModule.Ins.lastEnroll;
    return guildId > 0 && guildId !== GuildModule.Ins.playerGuildDetail?.guild?.id;
  }

  // --- buttons ---

  private open(view: string, data?: object): void {
    UIMgr.Ins.open(view, UILayerType.View, data);
  }

  /** To be called at a tap: returns a function that opens a view once its data has come, if the player is still here. */
  private lateOpener(): (view: string, data?: object) => void {
    const isWanted = UIMgr.Ins.followTap(this.root);
    return (view, data) => isWanted() && this.open(view, data);
  }

  private enroll(): void {
    const { self, lastEnroll } = GuildWarModule.Ins;
    // The store's phase, as on the button: `this.phase` may be a second old.
    if (GuildWarModule.Ins.getCurPhaseInfo().status !== WarPhase.Adjust) return;
    if (self?.selfEnrolled) {
      PopMgr.Ins.show(i18n('当前已报名'));
      return;
    }
    const waitingTime = constNumber('GuildWarEnrollDiffGuildDtLimit');
    const secondsLeft = this.isFromOtherGuild ? lastEnroll.dt + waitingTime - warNow() : 0;
    if (secondsLeft > 0) {
      PopMgr.Ins.show(i18n('需要${0}后才能加入冠军联赛', TimerManager.getFormatBySecond3(secondsLeft)));
      return;
    }
    warRequests.enroll();
  }

  private openTeam(): void {
    const { self } = GuildWarModule.Ins;
    if (!self?.selfEnrolled) {
      PopMgr.Ins.show(i18n('请您先报名参加联赛，才可进行布阵。'));
      return;
    }
    if (this.phase.status <= WarPhase.Adjust) {
      this.open('HeroFormationView');
      return;
    }
    const entities = self.routes.flatMap((route) => [...route.entities]);
    const heroes = entities.find(({ baseInfo }) => isMe(baseInfo?.playerId))?.heroList ?? [];
    const heroList = [...heroes].map(({ code, level, pos, starLevel, dermaCode }, i) => ({
      uuid: String(i),
      code,
      level,
      pos,
      starLevel,
      dermaCode,
    }));
    this.open('GuildWarFormationShowView', { heroList, onClickItemCb: tellLocked });
  }

  /** Opens the duels of this round's battle or, before it has begun, those of the last round. */
  private openLog(): void {
    const store = GuildWarModule.Ins;
    const round = store.curRoundPhaseTiemInfo?.roundNum ?? 1;
    const ownId = GuildModule.Ins.playerGuildDetail?.guild?.id ?? 0;
    const { status: phase } = this.phase;
    const openLate = this.lateOpener();
    const openCurrent = () =>
      openLate('GuildWarFightDetailView', {
        records: store.myRecords,
        leftGuildId: ownId,
        rightGuildId: store.opponent?.guild?.id,
        isNeedCal: true,
        isShowLeftNum: round > 1 || phase === WarPhase.Battle,
        round,
      });
    if (phase < WarPhase.Battle && round > 1) {
      store.getBattleDetailByRound(ownId, round - 1, ({ left, right, records }) =>
        openLate('GuildWarFightDetailView', {
          records: phase === WarPhase.LockTeam ? [] : records,
          leftGuildId: left?.guild?.id,
          rightGuildId: right?.guild?.id,
          leftNums_l: left?.leftNums,
          leftNums_r: right?.leftNums,
          isNeedCal: false,
          isShowLeftNum: phase < WarPhase.LockTeam,
          round: round - 1,
        }),
      );
    } else if (phase < WarPhase.Battle) openCurrent();
    else viewGate.ask((args) => warRequests.records(args), unlessLost(openCurrent));
  }

  private openBattles(): void {
    const openLate = this.lateOpener();
    const open = () => openLate('GuildWarFightInfoView');
    viewGate.ask((args) => warRequests.battles(args), unlessLost(open));
  }

  private openRanks(): void {
    const isPeak = GuildWarModule.Ins.zoneInfo.warType === WarKind.Peak;
    this.open('CommonRankAndRewardPanel', { configName: isPeak ? 'GuildWarRankPeak' : 'GuildWarRank' });
  }

  private openOpponent(): void {
    const guild = GuildWarModule.Ins.opponent?.guild;
    if (guild) this.open('GuildWarMemberView', { guild });
  }

  // --- the result ---

  private waitForResult(): void {
    this.timers.after(OpenResultViewDelayTimer, this.checkResult);
  }

  /** Shows the latest result if the player hasn't seen it yet. */
  protected checkResult(): void {
    this.isResultDue = false;
    const unseen = unseenResult();
    const ownGuild = GuildModule.Ins.playerGuildDetail?.guild;
    if (!unseen || !ownGuild) return;
    const store = GuildWarModule.Ins;
    const retryLater = () => {
      this.isResultDue = true;
    };
    const isListed = store.roundBattleInfos.some(({ round }) => round === unseen.round);
    const battle = store.getMyGuildBattleInfoByRound(unseen.round);
    if (!isListed || (battle && !battle.result)) {
      // The list was loaded before the end of that battle.
      warRequests.battles();
      retryLater();
      return;
    }
    if (!battle) return;
    const { result } = battle;
    const show = (detail: GetBattleDetailR_GuildWar_S2C) => {
      // Another check may have shown this result meanwhile.
      if (!this.isShown || unseenResult()?.startDt !== unseen.startDt) return;
      if (this.visible) this.showResult(unseen, result, detail);
      else retryLater();
    };
    store.getBattleDetailByRound(ownGuild.id, unseen.round, show, ({ reason }) => {
      if (reason !== 'refused') retryLater();
    });
  }

  private showResult(
    seen: SeenResult,
    result: number,
    { right, records }: GetBattleDetailR_GuildWar_S2C,
  ): void {
    const count = (wanted: BattleOutcome) => records.filter((road) => road.result === wanted).length;
    const score = [count(BattleOutcome.EBattleResultWin), count(BattleOutcome.EBattleResultLose)];
    this.open('GuildWarResultView', {
      breakRouteNum: score[0],
      score,
      result,
      round: seen.round,
      isOutside: !GuildWarModule.Ins.tookPart(seen.round, records),
      myGuild: GuildModule.Ins.playerGuildDetail?.guild,
      enemyGuild: right?.guild,
    });
    noteSeen(seen);
    this.timers.stop(this.checkResult);
  }
}
