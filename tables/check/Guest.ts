import type { TaskDeed } from '#proxy/proto/TaskProto';
import { floorChallenge, floorsNow } from '#rules/activities/floors';
import type { Act } from '#server/game/activities/Act';
import { type Activity, activities, type Outcome } from '#server/game/activities/activity';
import { actsOf, configOf, dueOf, isUnlocked, joinRun } from '#server/game/activities/acts';
import { own as adventureOf } from '#server/game/adventure/state';
import { Extra } from '#server/game/commands';
import { countDeed, deeds } from '#server/game/deeds';
import type { Player } from '#server/game/Player';
import { item } from '../game/codes';
import { turns } from './turns';
import type { Wallet } from './Wallet';

/** A board has no more turns than that in a visit. */
const MOST_TURNS = 2000;

/**
 * Somebody who takes what activities give for nothing, and has his turns at their boards, as the server lets him. Nobody
 * else lives in his world, and nothing of it is saved.
 */
export class Guest {
  private readonly player: Player;
  private readonly world = { now: 0 };

  /** `born`: server seconds. */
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

  /** He comes, has passed so many stages, and has done so much in all. */
  come(now: number, stage: number, done: Partial<Record<TaskDeed, number>> = {}): void {
    this.world.now = now;
    Object.assign(adventureOf(this.player), { record: stage, section: stage + 1 });
    for (const [deed, num] of Object.entries(done)) {
      const more = num - deeds(this.player, Number(deed));
      if (more) countDeed(this.player, Number(deed), more);
    }
  }

  /** All that runs: so many tries have come since his last visit. */
  enjoy(tries: number): void {
    for (const { code } of actsOf(this.player)) {
      this.play(code, tries);
      this.claim(code);
    }
  }

  /** Of one activity. */
  play(code: number, tries: number): void {
    const found = this.find(code);
    if (!found) return;
    const { activity, act } = found;
    for (const thing of activity.grants?.(act).finds ?? []) this.wallet.add([item(thing, tries)]);
    const turn = turns[code];
    for (let count = 0; turn && count < MOST_TURNS; count++) {
      const asked = turn(travelled(activity.tell(act)), travelled(configOf(activity, act)));
      if (!asked.some((args) => this.get(act, activity.operate?.(act, new Extra(args))))) return;
      this.claim(code);
    }
  }

  /** Fights in a tower challenge, floor after floor, as long as he beats the creeps. */
  climb(code: number, beats: (creeps: string) => boolean): void {
    const found = this.find(code);
    if (!found) return;
    const { activity, act } = found;
    const config = floorChallenge.config(travelled(configOf(activity, act)));
    const data = floorChallenge.data(travelled(activity.tell(act)));
    const floors = floorsNow({ config, data }) ?? [];
    for (const [floor, , creeps, gift] of floors.slice(data.currentId - 1)) {
      if (!beats(creeps)) return;
      this.wallet.add(gift);
      Object.assign(act.own, { floor: floor + 1 });
    }
  }

  /** If it runs, and he has come so far. */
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

  private get(act: Act, outcome: Outcome | undefined): boolean {
    if (!outcome) return false;
    const { id, times, costs = [], gives = [], after } = outcome;
    if (costs.length && !this.wallet.pay(costs)) return false;
    if (id) act.take(id, times);
    after?.();
    this.wallet.add(gives);
    return true;
  }
}

/** As the client gets it. */
const travelled = (value: unknown): unknown => JSON.parse(JSON.stringify(value ?? null));
