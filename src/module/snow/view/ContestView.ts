import type { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import type { Triple } from '#config/column/columns';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityGetWayType } from '#framework/service/entity/EntityTypes';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { BoardView } from '#module/activity/base/BoardView';
import { ScreenAct } from '#module/activity/base/ScreenAct';
import { openOrder } from '#module/exchange/openOrder';
import type { BulkOrder } from '#module/exchange/view/Actview88UseView';
import { RankModule } from '#module/rank/RankModule';
import { CommonRankAndRewardPanel } from '#module/rank/views';
import { EntityType } from '#proxy/proto/CommonProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { contest, contestThing, thingOfContest } from '#rules/activities/contest';
import { i18n } from '#runtime/i18n';
import type { RankRecord } from '../contestPlaces';
import { ActView23RankRewardSubView } from '../views';

const MAX_AMOUNT = 99_999;
/** Seconds after which the opponents' scores are requested again, as they go on while the player watches. */
const SCORE_LIFETIME = 60;

/** Base of a day's contest, in which the players who spend most of an item win. */
export abstract class ContestView extends BoardView {
  /** Texts of the dialog in which the player chooses an amount. */
  protected abstract readonly order: Pick<BulkOrder, 'btn_buyText' | 'tittleText'>;
  protected abstract get useButton(): ColorCostBtnComponent;
  protected readonly head = this.parts({
    lb_time: Label,
    btn_rank_person: GameButton,
    btn_rank_guild: GameButton,
  });
  /** The activity that defines the item. */
  private readonly itemAct = new ScreenAct();

  protected abstract showRanks(ranks: readonly RankRecord[]): void;
  /** Plays the animation after the player has spent items, then calls `end`. */
  protected abstract celebrate(end: () => void): void;

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    this.itemAct.code = thingOfContest(this.code);
    // Opponents' scores have changed since the last visit.
    if (params) this.askForScores();
    if (this.isPlaying) return;
    this.showRanks(this.act.read(contest)?.data.ranks ?? []);
    const { thing } = this;
    if (thing) this.useButton.costs = [thing];
  }

  override serves(code: number | undefined): boolean {
    return super.serves(code) || code === this.itemAct.code;
  }

  override addEvents(): void {
    super.addEvents();
    const { head } = this;
    this.onTap(this.useButton, this.btnCallBack);
    this.onTap(head.btn_rank_person, this.openRankView);
    this.onTap(head.btn_rank_guild, () =>
      UIMgr.Ins.open(ActView23RankRewardSubView, UILayerType.View, this.code),
    );
    this.decorateTimer_lucky();
    this.timers.every(SCORE_LIFETIME, this.askForScores);
  }

  private askForScores(): void {
    ActivityModule.Ins.askForData(this.code);
  }

  /** The item to spend; undefined until the activity's data arrive. */
  private get thing(): Triple | undefined {
    const { item } = this.itemAct.read(contestThing)?.config ?? {};
    return item ? [EntityType.EEntityTypeItem, item, 1] : undefined;
  }

  private btnCallBack(): void {
    const { thing } = this;
    if (!thing || !EntityDataLoader.Ins.checkEnough([thing], true, EntityGetWayType.Panel)) return;
    const { btn_buyText = '', tittleText = '' } = this.order;
    openOrder({
      activityCode: this.itemAct.code,
      key: 0,
      max: MAX_AMOUNT,
      rewards: [thing],
      ext: [thing],
      btn_buyText: i18n(btn_buyText),
      tittleText: i18n(tittleText),
      showResourseBar: true,
      showAdd10: true,
      buyFun_Actview88UseView: (num) => this.takeTurn({ num }, (_, end) => this.onSpent(end), this.itemAct),
    });
  }

  private onSpent(end: () => void): void {
    for (const ranking of [RankingType.RankingTypeActivity23Player, RankingType.RankingTypeActivity23Guild])
      RankModule.Ins.clearLocalRankList(ranking);
    this.celebrate(end);
  }

  private openRankView(): void {
    // The ranking is up to date, so the screen has to be, too.
    this.askForScores();
    const configName = `RankingTypeActivity${this.code}`;
    UIMgr.Ins.open(CommonRankAndRewardPanel, UILayerType.View, { configName });
  }

  private decorateTimer_lucky(): void {
    this.showTimeLeft();
    this.timers.every(1, this.showTimeLeft);
  }

  /** Shows the time until the day ends by the server's clock. */
  private showTimeLeft(): void {
    const left = TimerManager.untilMidnight();
    this.head.lb_time.string = TimerManager.getFormatBySecond1(left);
  }
}
