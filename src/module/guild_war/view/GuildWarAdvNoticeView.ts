import { constNumber } from '#config/constants';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { ServerDate } from '#core/utils/time/ServerDate';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { showDot } from '#framework/service/notice/showDot';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { openRules } from '#module/common/openRules';
import { GuildModule, GuildModuleEventType } from '#module/guild/GuildModule';
import { GuildBasePanel } from '#module/guild/view/GuildBasePanel';
import { NoticeType } from '#module/notice/NoticeType';
import { Feature } from '#proxy/proto/CommonProto';
import { WarPhase } from '#proxy/proto/GuildProto';
import type { StatusInfo_GuildWar_S2C } from '#proxy/proto/GuildWarProto';
import { colon, i18n } from '#runtime/i18n';
import { GuildWarEventType, GuildWarModule } from '../GuildWarModule';
import { numeral } from '../numeral';
import { openPeakZone, tellClosedZone } from '../peakZone';
import { PhaseNameMap } from '../types/GuildWarType';
import { GuildWarMain2View } from '../views';
import { warNow } from '../WarTimes';
import { warRequests } from '../warRequests';

const { formatNumStyle1 } = NumberFormatUtils;
const nameOf = ({ status }: StatusInfo_GuildWar_S2C) => i18n(PhaseNameMap[status as WarPhase]);

const [RUNNING_COLOR, INACTIVE_COLOR] = ['#ffe690', '#b0b1b1'];

interface Condition {
  readonly words: string;
  readonly value: number;
  readonly required: number;
  readonly format: (value: number) => string | number;
}

/** The war's screen for guilds that aren't fighting: the conditions for admission and the next dates. */
export class GuildWarAdvNoticeView extends GuildBasePanel {
  override skinName = 'guild_war/prefabs/view/guild_war_adv_notice_view';
  private readonly ui = this.parts({
    war_zone_lb: Label,
    game_start_lb: Label,
    phase_name_lb: Label,
    matching_date_lb: Label,
    phase_count_down_lb_01: Label,
    phase_count_down_lb_02: Label,
    status_btn: CommonButtonComponent,
    help_btn: GameButton,
    peakedness_icon: GameButton,
  });
  private phase: StatusInfo_GuildWar_S2C | undefined;

  override initRunData(): void {
    this.phase = GuildWarModule.Ins.getCurPhaseInfo();
    this.draw();
    this.countDown();
    this.timers.every(1, this.countDown);
  }

  override addEvents(): void {
    const { status_btn, help_btn, peakedness_icon } = this.ui;
    this.onTap(status_btn, this.tellStatus);
    this.onTap(help_btn, () => openRules(Feature.GuildWar));
    this.onTap(peakedness_icon, () => openPeakZone(this, (this.phase?.status ?? 0) <= WarPhase.ZoneMatch));
    this.hear(GuildWarModule.Ins, GuildWarEventType.GetGuildWarInfoRResponse, this.draw);
    this.hear(GuildModule.Ins, GuildModuleEventType.GuildDetailUpdate, this.draw);
    this.hear(GuildModule.Ins, GuildModuleEventType.MemberUpdate, this.draw);
    tellClosedZone((source, event, handler) => this.hear(source, event, handler));
    showDot(this, NoticeType.GuildWarEntrance, status_btn.node);
  }

  private get conditions(): readonly Condition[] {
    const { memberList, playerGuildDetail } = GuildModule.Ins;
    const plain = (value: number) => value;
    return [
      {
        words: '联盟人数达到（${0}/${1}）',
        value: memberList.length,
        format: plain,
        required: constNumber('GuildWarEnrollMemberNum'),
      },
      {
        words: '联盟总战力达到（${0}/${1}）',
        value: playerGuildDetail?.guild?.fightCap ?? 0,
        required: constNumber('GuildWarEnrollFightCapNum'),
        format: formatNumStyle1,
      },
      {
        words: '联盟周累积活跃达到（${0}/${1}）',
        value: playerGuildDetail?.lSeventAct ?? 0,
        required: constNumber('GuildWarEnrollActiveNum'),
        format: plain,
      },
    ];
  }

  _isEligible(): boolean {
    return this.conditions.every(({ value, required }) => value >= required);
  }

  private draw(): void {
    const { ui, phase } = this;
    const store = GuildWarModule.Ins;
    const { id, startDt, endDt } = store.zoneInfo;
    const isStarted = store.isGameStart();
    ui.war_zone_lb.string = id > 0 ? i18n('第${0}赛区', numeral(id)) : i18n('暂无赛区');
    ui.game_start_lb.string = i18n(isStarted ? '已开始' : '未开始');
    ui.game_start_lb.node.color = isStarted ? RUNNING_COLOR : INACTIVE_COLOR;
    for (const [i, { words, value, required, format }] of this.conditions.entries()) {
      const label = this.getComponent(`achieve_cond_lb_0${i + 1}`, Label);
      if (label) label.string = i18n(words, format(value), format(required));
      const tick = this.getNode(`gou_cond_0${i + 1}`);
      if (tick) tick.opacity = value >= required ? 255 : 0;
    }
    if (!phase) return;
    const { status } = phase;
    const isAdmitted = store.isAchieve();
    const isFighting = isStarted && status > WarPhase.ZoneMatch && isAdmitted && id > 0;
    const isWaiting =
      isStarted && (status === WarPhase.Close || (status === WarPhase.ZoneMatch && isAdmitted));
    // Guilds that don't take part see the dates of the next league.
    const showsNextLeague = !isFighting && !isWaiting;
    const isEligible = status === WarPhase.ZoneMatch && isStarted ? isAdmitted : this._isEligible();
    ui.status_btn.color = isFighting || isEligible ? BTN_COLOR.YELLOW : BTN_COLOR.GRAY;
    ui.status_btn.string = i18n(isFighting ? '匹配中@notice' : isEligible ? '条件符合' : '条件不符');
    ui.phase_name_lb.string = showsNextLeague ? i18n('下一周期联赛报名时间：') : nameOf(phase) + colon();
    ui.phase_count_down_lb_01.string = showsNextLeague
      ? i18n('下一周期联赛报名倒计时：')
      : isFighting
        ? i18n('第${0}轮${1}倒计时：', numeral(store.curRoundPhaseTiemInfo?.roundNum ?? 1), nameOf(phase))
        : i18n('${0}倒计时：', nameOf(phase));
    // The next league's date is shown in the device's time zone, so its time isn't shifted.
    const { month, day, monthName } = showsNextLeague
      ? new ServerDate(isStarted ? endDt : startDt)
      : ServerDate.of(phase.startDt);
    ui.matching_date_lb.string = i18n('${0}月${1}日@notice', month, day, monthName);
  }

  private countDown(): void {
    const store = GuildWarModule.Ins;
    const now = warNow();
    const phase = store.getCurPhaseInfoByTime(now);
    const { id, startDt, endDt } = store.zoneInfo;
    const takesPart =
      phase.status === WarPhase.Close ||
      (store.isAchieve() && (phase.status === WarPhase.ZoneMatch || id > 0));
    const end = !store.isGameStart() ? startDt : takesPart ? phase.endDt : endDt;
    this.ui.phase_count_down_lb_02.string = TimerManager.getFormatBySecond1(end - now);
    const { reachedPhase } = store;
    if (!this.phase || reachedPhase.startDt === this.phase.startDt) return;
    this.phase = reachedPhase;
    warRequests.info();
    warRequests.times();
  }

  private tellStatus(): void {
    // The war may have begun while this screen was open.
    if (GuildWarModule.Ins.isAtWar) {
      this.close();
      UIMgr.Ins.open(GuildWarMain2View, UILayerType.View);
      return;
    }
    const words = this.statusWords();
    if (words) PopMgr.Ins.show(i18n(words));
  }

  private statusWords(): string | undefined {
    const status = this.phase?.status ?? WarPhase.Close;
    const isEligible = this._isEligible();
    if (!GuildWarModule.Ins.isGameStart()) {
      return isEligible
        ? '已符合联赛准入条件，截止时间前保持准入条件即可'
        : '您的联盟不符合条件，无法加入到联赛中';
    }
    if (status === WarPhase.Close) {
      return isEligible
        ? '您的联盟已符合联赛准入条件，请等待联赛开启。'
        : '您的联盟不符合联赛准入条件，请等待联赛并且达成相关条件。';
    }
    if (GuildWarModule.Ins.isAchieve()) {
      return status === WarPhase.ZoneMatch ? '已符合联赛准入条件，截止时间前保持准入条件即可' : undefined;
    }
    return isEligible
      ? '您的联盟已符合联赛准入条件，请等待下一周期联赛开启。'
      : '您的联盟不符合联赛准入条件，请等待下一周期联赛并且达成相关条件。';
  }
}
