import { constNumber } from '#config/constants';
import { ServerDate, twoDigits } from '#core/utils/time/ServerDate';
import { Label } from '#engine/text/Label';
import { GuildBasePanel } from '#module/guild/view/GuildBasePanel';
import { WarPhase } from '#proxy/proto/GuildProto';
import { i18n } from '#runtime/i18n';
import { GuildWarEventType, GuildWarModule } from '../GuildWarModule';
import { warNow } from '../WarTimes';

/** Phases in the first four rows; the fifth row shows what follows the round. */
const rowPhases = [WarPhase.GuildMatch, WarPhase.Adjust, WarPhase.LockTeam, WarPhase.Battle];
const NEXT_ROW = 5;

/** Start times of this round's phases, in the server's time zone. */
export class GuildWarScheduleView extends GuildBasePanel {
  override skinName = 'guild_war/prefabs/view/guild_war_schedule_view';
  private readonly ui = this.parts({ phase_lb_05: Label, cur_date_lb: Label, cur_time_lb: Label });

  override initRunData(): void {
    this.draw();
    this.showClock();
    this.timers.every(1, this.showClock);
  }

  override addEvents(): void {
    this.hear(GuildWarModule.Ins, GuildWarEventType.SelfGuildInfoUpdate, this.draw);
  }

  private draw(): void {
    const store = GuildWarModule.Ins;
    const running = store.isGameStart() ? store.getCurPhaseInfoByTime(warNow()).status : undefined;
    const phases = [...(store.curRoundPhaseTiemInfo?.sInfos ?? [])];
    for (const [i, phase] of rowPhases.entries()) {
      const mark = this.getNode(`doing_lb_0${i + 1}`);
      if (mark) mark.opacity = phase === running ? 255 : 0;
      this.showDate(i + 1, phases.findLast(({ status }) => status === phase)?.startDt);
    }
    const isLast = store.curRoundPhaseTiemInfo?.roundNum === constNumber('GuildWarRoundNum');
    this.ui.phase_lb_05.string = i18n(isLast ? '下一联赛周期开启' : '下一轮匹配阶段');
    this.showDate(NEXT_ROW, phases.at(-1)?.endDt);
  }

  private showDate(row: number, time = 0): void {
    const label = this.getComponent(`date_lb_0${row}`, Label);
    if (!label || !time) return;
    const { month, day, hour, minute, monthName } = ServerDate.of(time);
    const clock = [hour, minute].map(twoDigits);
    label.string = i18n('${0}月${1}日 ${2}:${3}', month, day, ...clock, monthName);
  }

  private showClock(): void {
    const { month, day, hour, minute, second, monthName } = new ServerDate();
    this.ui.cur_date_lb.string = i18n('${0}月${1}日', month, day, monthName);
    this.ui.cur_time_lb.string = [hour, minute, second].map(twoDigits).join(':');
  }
}
