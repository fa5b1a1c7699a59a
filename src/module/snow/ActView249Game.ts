import { ActivityModule, type ActivityScreen } from '#module/activity/ActivityModule';
import { affordable } from '#module/exchange/affordable';
import { LostAnswers } from '#module/net/LostAnswers';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { levelsOf, pairsOf, SnowDeed, type SnowPair, snowField } from '#rules/activities/snowField';
import { BaseModule } from '#runtime/BaseModule';
import { clock } from '#runtime/Clock';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';

export enum AutoStatus {
  Off = 0,
  Planting = 1,
  Merging = 2,
}

/** Maximum number of snowballs planted by one request. */
const MAX_PLANTED = 5;
/** Seconds between two steps of automatic play while its page is closed. */
const STEP_INTERVAL = 2.5;

/** A step of automatic play: snowballs for empty places, or pairs of snowmen to merge. */
export type SnowMove = { readonly plant: readonly number[] } | { readonly merge: readonly SnowPair[] };

/** Arguments of the request for a step. The protocol counts places from 1. */
export const requestOf = (move: SnowMove) =>
  'plant' in move
    ? { id: SnowDeed.Plant, num: 0, info: move.plant.map((place) => place + 1) }
    : { id: SnowDeed.MergeAll, num: 0, info: move.merge.map((pair) => pair.map((place) => place + 1)) };

/** Automatic play of the snow field. The open page takes the steps; without it, this store does. */
@MVCRegister
export class ActView249Game extends BaseModule {
  static get Ins(): ActView249Game {
    return single(ActView249Game);
  }

  autoStatus = AutoStatus.Off;
  /** Whether the player has switched automatic play on. */
  isOpenAuto = false;
  /** Whether the page still has to present a new field. */
  isShowEffect = false;
  /** The open page. */
  page: { goOn(): void } | undefined;
  /** Stands in for the closed page: without it, a reward screen could open over other screens at each step. */
  private readonly background: ActivityScreen = {
    serves: (code) => code === ActivityType.SnowmanMerge,
    isPlaying: false,
    isRunning: false,
  };

  override onExitGame(): void {
    this.isOpenAuto = false;
    this.isShowEffect = false;
    this.stop();
  }

  /** Continues automatic play while the page is closed. */
  start(): void {
    if (!this.isOpenAuto) return;
    ActivityModule.Ins.screens.add(this.background);
    this.timers.every(STEP_INTERVAL, this.step, clock);
  }

  stop(): void {
    ActivityModule.Ins.screens.delete(this.background);
    this.timers.stop(this.step);
  }

  /** Whether a reply or new data are still to come, so the field is about to change. */
  get isAsking(): boolean {
    const store = ActivityModule.Ins;
    return store.countAsked(ActivityType.SnowmanMerge) > 0 || store.isLoading(ActivityType.SnowmanMerge);
  }

  /** The current field; undefined until the activity's data arrive. */
  get field() {
    const part = ActivityModule.Ins.read(ActivityType.SnowmanMerge, snowField);
    const field = part?.config.fields.find(({ code }) => code === part.data.placeLevel);
    if (!part || !field) return undefined;
    const { code: level, gifts: gift, wanted, size } = field;
    const [rows, columns] = size;
    const levels = levelsOf(part.data, rows * columns);
    /** Only the last field stays after its reward was claimed. */
    const isClaimed = part.data.targeted.includes(level);
    const isReached = levels.includes(wanted) && !isClaimed;
    return { ...part, level, gift, wanted, rows, columns, levels, isReached, isClaimed };
  }

  /** Number of snowballs that the player can pay for. */
  get affordable(): number {
    const { price = [] } = this.field?.config ?? {};
    return price.length ? affordable(price) : 0;
  }

  /** Fills the field while the player has snow, then merges all pairs. Undefined: nothing is left to do. */
  nextMove(): SnowMove | undefined {
    const { field, affordable } = this;
    if (!field || field.isReached) return undefined;
    const free = [...field.levels.keys()].filter((place) => !field.levels[place]);
    const plant = free.slice(0, Math.min(MAX_PLANTED, affordable));
    this.autoStatus = plant.length ? AutoStatus.Planting : AutoStatus.Merging;
    if (plant.length) return { plant };
    const merge = pairsOf(field.levels, field.wanted);
    return merge.length ? { merge } : undefined;
  }

  private step(): void {
    if (this.isAsking) return;
    const move = this.nextMove();
    if (!move) {
      this.turnOff();
      return;
    }
    const args = { code: ActivityType.SnowmanMerge, jsonArgs: JSON.stringify(requestOf(move)) };
    ActivityModule.Ins.doCommonOperation(args, {}, (failure) => {
      if (failure) this.stopAfterFailure();
    });
  }

  /**
   * Switches automatic play off, as it would repeat a refused request forever. If only the answer or the connection was
   * lost, it goes on when all data have been loaded anew: on the page, if that is open by then.
   */
  stopAfterFailure(): void {
    if (!this.isOpenAuto) return;
    this.turnOff();
    if (!LostAnswers.Ins.willReload) return;
    LostAnswers.Ins.whenReloaded(() => {
      this.isOpenAuto = true;
      if (this.page) this.page.goOn();
      else this.start();
    });
  }

  private turnOff(): void {
    this.isOpenAuto = false;
    this.autoStatus = AutoStatus.Off;
    this.stop();
  }
}
