import type { TaskDeed } from '#proxy/proto/TaskProto';
import { floorChallenge, floorsNow } from '#rules/activities/floors';
import type { Act } from '#server/game/activities/Act';
import { type Activity, activities, type Outcome } from '#server/game/activities/activity';
import { actsOf, configOf, dueOf, isUnlocked, joinRun } from '#server/game/activities/acts';
import { adventureOf } from '#server/game/adventure/state';
import { Extra } from '#server/game/dev/commands';
import type { Player } from '#server/game/Player';
import { countDeed, deeds } from '#server/game/tasks/deeds';
import { item } from '../game/codes';
import { turns } from './turns';
import type { Wallet } from './Wallet';

/** Maximum turns at one board in a visit, so that a faulty board cannot go on forever. */
const MAX_TURNS = 2000;

/**
 * A simulated player who claims the free rewards of activities and plays their boards, by the rules of the server.
 * The world has no other players, and nothing is saved.
 */
export class Guest {
  private readonly player: Player;
  private readonly world = { now: 0 };

  /** `born`: the server time in seconds at which the account was made. */
  constructor(
    private readonly wallet: Wallet,
    random: () => number,
    born: number,
  ) {
    this.world.now = born;
    const files = { read: () => undefined, keep: () => ({ touch() {} }) };
    Object.assign(this.world, {
      random,
      isRich: false,
      log: console.error,
      tell() {},
      playerOf() {},
      accounts: { files, allRoles: () => [], role() {} },
    });
    const role = { id: Number.MAX_SAFE_INTEGER, createDt: born, parts: {} };
    this.player = { world: this.world, role, account: { record: {} }, server: 1 } as never;
  }

  /** Begins a visit. `stage`: the last one passed; `done`: totals since the account was made. */
  come(now: number, stage: number, done: Partial<Record<TaskDeed, number>> = {}): void {
    this.world.now = now;
    Object.assign(adventureOf(this.player), { record: stage, section: stage + 1 });
    for (const [deed, num] of Object.entries(done)) {
      const more = num - deeds(this.player, Number(deed));
      if (more) countDeed(this.player, Number(deed), more);
    }
  }

  /** Plays all running activities. `tries`: attempts at each board that were earned since the last visit. */
  enjoy(tries: number): void {
    for (const { code } of actsOf(this.player)) {
      this.play(code, tries);
      this.claim(code);
    }
  }

  /** Plays one activity, if it runs, and claims what it gives. */
  play(code: number, tries: number): void {
    const found = this.find(code);
    if (!found) return;
    const { activity, act } = found;
    for (const thing of activity.grants?.(act).finds ?? []) this.wallet.add([item(thing, tries)]);
    const turn = turns[code];
    for (let count = 0; turn && count < MAX_TURNS; count++) {
      const requests = turn(received(activity.tell(act)), received(configOf(activity, act)));
      if (!requests.some((args) => this.accept(act, activity.operate?.(act, new Extra(args))))) return;
      this.claim(code);
    }
  }

  /** Climbs the floors of an activity's tower until the first defeat. */
  climb(code: number, beats: (creeps: string) => boolean): void {
    const found = this.find(code);
    if (!found) return;
    const { activity, act } = found;
    const config = floorChallenge.config(received(configOf(activity, act)));
    const data = floorChallenge.data(received(activity.tell(act)));
    const floors = floorsNow({ config, data }) ?? [];
    for (const { floor, creeps, gifts } of floors.slice(data.currentId - 1)) {
      if (!beats(creeps)) return;
      this.wallet.add(gifts);
      Object.assign(act.own, { floor: floor + 1 });
    }
  }

  /** The activity and the player's part in it, if it runs and is unlocked. */
  private find(code: number): { activity: Activity; act: Act } | undefined {
    const activity = activities.get(code);
    const act = joinRun(this.player, code);
    return activity && act && isUnlocked(this.player, activity) ? { activity, act } : undefined;
  }

  private claim(code: number): void {
    const found = this.find(code);
    if (!found) return;
    const { activity, act } = found;
    for (const [id, gift] of dueOf(activity, act)) {
      act.take(id);
      this.wallet.add(gift);
    }
  }

  /** Pays for an outcome and takes what it gives. Answers whether the player could pay. */
  private accept(act: Act, outcome: Outcome | undefined): boolean {
    if (!outcome) return false;
    const { id, times, costs = [], gives = [], after } = outcome;
    if (costs.length && !this.wallet.pay(costs)) return false;
    if (id) act.take(id, times);
    after?.();
    this.wallet.add(gives);
    return true;
  }
}

/** A copy as the client gets it: sent as JSON. */
const received = (value: unknown): unknown => JSON.parse(JSON.stringify(value ?? null));
