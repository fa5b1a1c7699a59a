import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { ActivityModule } from '#module/activity/ActivityModule';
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

/** So many snowballs are rolled at once. */
const BATCH = 5;
/** Milliseconds between two steps out of sight. */
const PACE = 2500;

/** What can be done next: snowballs for places, or pairs that become one. */
export type SnowMove = { readonly plant: readonly number[] } | { readonly merge: readonly SnowPair[] };

/** As a request says it: places count from 1. */
export const requestOf = (move: SnowMove) =>
  'plant' in move
    ? { id: SnowDeed.Plant, num: 0, info: move.plant.map((place) => place + 1) }
    : { id: SnowDeed.MergeAll, num: 0, info: move.merge.map((pair) => pair.map((place) => place + 1)) };

/** The snow field plays by itself: on its page, which shows it all, and without it while the player is elsewhere. */
@MVCRegister
export class ActView249Game extends BaseModule {
  static get Ins(): ActView249Game {
    return single(ActView249Game);
  }

  autoStatus = AutoStatus.Off;
  /** The player's switch. */
  isOpenAuto = false;
  /** A new field wants to be shown. */
  isShowEffect = false;
  private timer = 0;

  override onExitGame(): void {
    this.isOpenAuto = false;
    this.isShowEffect = false;
    this.stop();
  }

  /** Goes on without the page. */
  start(): void {
    this.stop();
    if (this.isOpenAuto) this.timer = clock.every(PACE, () => this.step());
  }

  stop(): void {
    clock.cancel(this.timer);
    this.timer = 0;
  }

  /** The field is about to change. */
  get isAsking(): boolean {
    return ActivityModule.Ins.isAsking(ActivityType.SnowmanMerge);
  }

  /** The field as it is now; nothing for a moment on a new day. */
  get field() {
    const part = ActivityModule.Ins.read(ActivityType.SnowmanMerge, snowField);
    const field = part?.config.fields.find(({ code }) => code === part.data.placeLevel);
    if (!part || !field) return undefined;
    const { code: level, gifts: gift, wanted, size } = field;
    const [rows, columns] = size;
    const levels = levelsOf(part.data, rows * columns);
    /** Only the last one stays when its reward was claimed. */
    const isClaimed = part.data.targeted.includes(level);
    const isReached = levels.includes(wanted) && !isClaimed;
    return { ...part, level, gift, wanted, rows, columns, levels, isReached, isClaimed };
  }

  /** How many snowballs the player can pay for. */
  get affordable(): number {
    const [price] = this.field?.config.price ?? [];
    if (!price) return 0;
    const [type, code, num] = price;
    const owned = EntityDataLoader.Ins.getDataLoaderByTypeCode(type, code)?.hasNum ?? 0;
    return Math.floor(owned / Math.max(1, num));
  }

  /** First the field fills up as far as there is snow, then everybody finds a partner. Nothing: there is no more to do. */
  nextMove(): SnowMove | undefined {
    const { field, affordable } = this;
    if (!field || field.isReached) return undefined;
    const free = [...field.levels.keys()].filter((place) => !field.levels[place]);
    const plant = free.slice(0, Math.min(BATCH, affordable));
    this.autoStatus = plant.length ? AutoStatus.Planting : AutoStatus.Merging;
    if (plant.length) return { plant };
    const merge = pairsOf(field.levels, field.wanted);
    return merge.length ? { merge } : undefined;
  }

  private step(): void {
    if (this.isAsking || !this.field) return;
    const move = this.nextMove();
    if (!move) {
      this.turnOff();
      return;
    }
    const args = { code: ActivityType.SnowmanMerge, jsonArgs: JSON.stringify(requestOf(move)) };
    ActivityModule.Ins.doCommonOperation(args, {}, (failure) => {
      // Whoever is refused would ask for ever.
      if (failure) this.turnOff();
    });
  }

  private turnOff(): void {
    this.isOpenAuto = false;
    this.autoStatus = AutoStatus.Off;
    this.stop();
  }
}
