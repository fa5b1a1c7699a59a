import { DailyFortressChapterLO, DailyFortressStageLO } from '#config/table/dungeons';
import { ServerDate } from '#core/utils/time/ServerDate';
import { TimerManager } from '#core/utils/time/TimerManager';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UIEventType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { fightMode } from '#module/battle/fightMode';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { RewardQueue } from '#module/common/entites/RewardQueue';
import { CommonRewardView } from '#module/common/views';
import { TipColor } from '#module/entrance/EntranceConfigInterface';
import { NoticeType } from '#module/notice/NoticeType';
import { BattleType } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import type { GetDailyFortressInfoR_DailyFortress_S2C } from '#proxy/proto/DailyFortressProto';
import { DailyFortressProxy } from '#proxy/proxy/DailyFortressProxy';
import { BaseModule } from '#runtime/BaseModule';
import { i18n } from '#runtime/i18n';
import { OpensWith } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { type DailyFortressEvents, DailyFortressEventType } from './DailyFortressEventType';
import { offerCard } from './offerCard';
import { DailyFortressMainView } from './views';

export { DailyFortressEventType };

type Info = Pick<GetDailyFortressInfoR_DailyFortress_S2C, 'cTimes' | 'hBuyTimes' | 'stageL'>;

/** Argument that marks the request which a new day triggers. */
interface NewDay {
  readonly isNewDayUpdate: true;
}

const mode = fightMode({
  feature: Feature.DailyFortress,
  screen: DailyFortressMainView,
  battles: {
    [BattleType.EBattleTypeDailyFortress]: {
      name: '梦境挑战',
      getCampFightCap: () => DailyFortressModule.Ins.fought?.fightCapacity ?? 0,
      again: () =>
        DailyFortressModule.Ins.mayFightAgain ? () => DailyFortressModule.Ins.fightAgain() : undefined,
    },
  },
  dots: { [NoticeType.DailyFortress]: () => DailyFortressModule.Ins.checkDailyFortress() },
  entrance: () => ({
    nextStageDtPR: i18n('重置倒计时:'),
    nextStageDt: TimerManager.untilMidnight(),
    tip2: i18n('可挑战次数:${0}', DailyFortressModule.Ins.cTimes),
    tip2Color: TipColor.Blue,
  }),
  ask: (args, isAgain) => {
    const news: NewDay[] = isAgain ? [{ isNewDayUpdate: true }] : [];
    DailyFortressProxy.Ins.GetDailyFortressInfoRequest([...args, ...news]);
  },
});

/** The dungeon of dreams: the passed stages of each chapter, and the tries of the day. */
@OpensWith(Feature.DailyFortress, DailyFortressProxy)
export class DailyFortressModule extends BaseModule<DailyFortressEvents> {
  static get Ins(): DailyFortressModule {
    return single(DailyFortressModule);
  }

  /** Tries left today, including those from items. */
  cTimes = 0;
  /** Tries left that came from items. They don't expire at midnight. */
  hBuyTimes = 0;
  private passed: readonly number[] = [];
  private challenged: readonly [chapter: number, stage: number] | undefined;
  private readonly sweepRewards = new RewardQueue();

  override onLoad(): void {
    const proxy = DailyFortressProxy.Ins;
    proxy.listen('GetDailyFortressInfoR', (_, [info, args]) => {
      this.take(info);
      const isNewDay = args.some((arg) => (arg as Partial<NewDay> | undefined)?.isNewDayUpdate);
      if (isNewDay) this.dispatchEvent(DailyFortressEventType.NewDayInfoUpdate);
    });
    proxy.listen('DailyFortressInfoP', (_, [info]) => this.take(info));
    proxy.listen('ChallengeR', (_, [info]) => this.take(info));
    proxy.listen('SweepR', (_, [reply]) => {
      this.take(reply);
      this.sweepRewards.add(reply.clientReward);
    });
  }

  override onEnterGame(): void {
    this.hear(UIMgr.Ins, UIEventType.Close, (name) => {
      if (name === CommonRewardView.name) this.sweepRewards.showNext();
    });
  }

  override onExitGame(): void {
    this.cTimes = 0;
    this.hBuyTimes = 0;
    this.passed = [];
    this.sweepRewards.clear();
    this.challenged = undefined;
  }

  /** Codes of the passed stages of a chapter, in rising order. */
  getPassStagesCodeByChapterCode(chapter: number): number[] {
    const stages = [...(DailyFortressChapterLO.get(chapter)?.stageL ?? [])];
    return this.passed.filter((code) => stages.includes(code)).sort((a, b) => a - b);
  }

  /** Whether the red dot shows: free tries are left. */
  checkDailyFortress(): boolean {
    return this.cTimes > this.hBuyTimes;
  }

  /** Chapters that are open today. */
  get openChapters(): DailyFortressChapterLO[] {
    const { weekday } = new ServerDate();
    return DailyFortressChapterLO.store.getValues().filter(({ weekNumL }) => weekNumL?.contains(weekday));
  }

  /** Stage of the current or last fight. */
  get fought(): DailyFortressStageLO | undefined {
    return DailyFortressStageLO.get(this.challenged?.[1] ?? 0);
  }

  get mayFight(): boolean {
    return !mode.isBusy && this.cTimes > 0;
  }

  /** Whether the last fight can be repeated. Its chapter may have closed at midnight. */
  get mayFightAgain(): boolean {
    return this.mayFight && this.isOpen(this.challenged?.[0]);
  }

  private isOpen(chapter: number | undefined): boolean {
    return this.openChapters.some(({ code }) => code === chapter);
  }

  challenge(chapterCode: number, stageCode: number): void {
    if (!this.checkTries(chapterCode)) return;
    this.challenged = [chapterCode, stageCode];
    mode.request((args) => DailyFortressProxy.Ins.ChallengeRequest({ chapterCode, stageCode }, args));
  }

  fightAgain(): void {
    if (this.challenged) this.challenge(...this.challenged);
  }

  sweep(chapterCode: number, stageCode: number): void {
    if (!this.checkTries(chapterCode)) return;
    mode.request((args) => DailyFortressProxy.Ins.SweepRequest({ chapterCode, stageCode, times: 1 }, args));
  }

  /** Whether the player can use a try in a chapter now. If none is left, offers the card that gives more. */
  private checkTries(chapter: number): boolean {
    if (!this.isOpen(chapter)) {
      // Midnight has closed it, and the screen still waits for the new day's record.
      this.dispatchEvent(DailyFortressEventType.NewDayInfoUpdate);
      return false;
    }
    if (mode.mustWait()) return false;
    if (this.cTimes <= 0) offerCard(this.cTimes);
    return this.cTimes > 0;
  }

  /** Offers the card that gives more tries. */
  openBuyTimeView(): void {
    offerCard(this.cTimes);
  }

  /** Shows all pending rewards at once, when the player leaves the screen. */
  showAllRewards(): void {
    this.sweepRewards.showAll();
  }

  private take({ cTimes, hBuyTimes, stageL }: Info): void {
    mode.afterFight(() => {
      Object.assign(this, { cTimes, hBuyTimes, passed: [...stageL] });
      this.dispatchEvent(DailyFortressEventType.CTimesUpdate, cTimes);
      this.dispatchEvent(DailyFortressEventType.StageLUpdate);
      NoticeMgr.Ins.updateNotice(NoticeType.DailyFortress);
      CommonModule.Ins.dispatchEvent(CommonModuleEventType.RefreshCommonEntranceView);
    });
  }
}
