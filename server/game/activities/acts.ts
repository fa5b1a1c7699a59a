import './load';
// Time passes there first: tasks that nobody has claimed still count for a pass that ends with them.
import '../tasks/taskBook';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { MailType } from '#proxy/proto/MailProto';
import type { Due } from '#rules/activities/activityRule';
import { adventureOf } from '../adventure/state';
import { dayOf, renew } from '../days';
import { type Amount, sums } from '../entities';
import type { Player } from '../Player';
import { part } from '../part';
import { grants } from '../privileges';
import { asTimePasses, sendMail } from '../world/index';
import { Act, beginKeeping, type Kept } from './Act';
import { type Activity, activities } from './activity';
import { midnight, type Run, seasons } from './runs';
import { turnedOn } from './turnedOn';

export const activitiesOf = part('Activities', () => ({
  /** By the activities' codes: those that run, or ran when the player came last. */
  acts: {} as Record<string, Kept>,
  /** The run that each of them has left last: when the clock goes back into it, or on again, it goes on. */
  left: {} as Record<string, Kept>,
  /** Codes that were turned on for this player alone. */
  turnedOn: [] as number[],
}));

/** Runs of what was turned on. */
const ANY_TIME = seasons(4);

function isTurnedOn(player: Player, code: number): boolean {
  if (player.world.isRich || turnedOn.has('all')) return true;
  return (
    turnedOn.has(String(code)) ||
    turnedOn.has(ActivityType[code]) ||
    activitiesOf(player).turnedOn.includes(code)
  );
}

/** Turns an activity on for one player, for trying it out. */
export function turnOn(player: Player, code: number): void {
  const { turnedOn: codes } = activitiesOf(player);
  if (!codes.includes(code)) codes.push(code);
}

function runOf(player: Player, { code, runs }: Activity, now = player.world.now): Run | undefined {
  const born = midnight(player.role.createDt);
  return runs(now, born) ?? (isTurnedOn(player, code) ? ANY_TIME(now, 0) : undefined);
}

/** What somebody has paid for goes on to its end, also when the calendar has changed since. */
const paidRun = (last: Kept | undefined, now: number): Run | undefined =>
  last && last.start <= now && now <= last.end && Object.keys(last.bought).length ? last : undefined;

/**
 * Joins the player to the activity's current run, and answers his part in it; nothing while none runs for him. His last
 * run is closed, which mails the rewards that he hasn't claimed there, and the day's first call counts as a visit.
 */
export function joinRun(player: Player, code: number): Act | undefined {
  const activity = activities.get(code);
  const { acts, left } = activitiesOf(player);
  const { now } = player.world;
  const [last, before] = [acts[code], left[code]];
  const run = activity && (runOf(player, activity) ?? paidRun(last, now));
  if (last && last.start !== run?.start) {
    if (activity && last.start <= now) close(player, activity, last);
    left[code] = last;
    delete acts[code];
  }
  if (!activity || !run) return undefined;
  const known = [last, before].find((kept) => kept?.start === run.start);
  const kept = known ?? beginKeeping(run.start, run.end, activity.keeps?.() ?? {});
  kept.end = run.end;
  acts[code] = kept;
  if (renew(kept, 'seenDay', dayOf(now))) kept.visits++;
  const act = new Act(player, code, now, kept);
  if (!known && player.world.isRich) activity.enrich?.(act);
  return act;
}

/** His part as it was at an earlier moment. Nothing begins or ends by looking at it. */
function actAt(player: Player, activity: Activity, at: number): Act | undefined {
  const { code, keeps } = activity;
  const { acts, left } = activitiesOf(player);
  const run = runOf(player, activity, at);
  if (!run) return undefined;
  const known = [acts[code], left[code]].find((kept) => kept?.start === run.start);
  return new Act(player, code, at, known ?? beginKeeping(run.start, run.end, keeps?.() ?? {}));
}

/** All that run for the player now. */
export const actsOf = (player: Player): Act[] =>
  [...activities.keys()].flatMap((code) => joinRun(player, code) ?? []);

export const configOf = ({ config }: Activity, act: Act): unknown =>
  typeof config === 'function' ? config(act) : config;

/** What the player can claim now. */
export function dueOf(activity: Activity, act: Act): Due[] {
  const { rule } = activity;
  if (!rule?.ready) return [];
  // Read as the client reads it, so that both see the same.
  const travelled = (value: unknown) => JSON.parse(JSON.stringify(value ?? null));
  const config = rule.config(travelled(configOf(activity, act)));
  return [...rule.ready(config, rule.data(travelled(activity.tell(act))))];
}

/** Whether the player has come so far that it is open to him. */
export const isUnlocked = (player: Pick<Player, 'role'>, { shows: { stage = 0 } }: Activity): boolean =>
  adventureOf(player).record >= stage;

/** What is claimed can make more ready: the next round, or the box of all boxes. No activity has more rounds. */
const ROUNDS = 100;

/** It is over. What was ready and nobody has claimed comes by mail. */
function close(player: Player, activity: Activity, kept: Kept): void {
  if (!isUnlocked(player, activity)) return;
  const act = new Act(player, activity.code, Math.min(player.world.now, kept.end), kept);
  const amounts: Amount[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    const dues = dueOf(activity, act);
    if (!dues.length) break;
    for (const [id, gift] of dues) {
      act.take(id);
      amounts.push(...(gift as Amount[]));
    }
  }
  if (amounts.length) {
    const { title } = activity.shows;
    // Each client reads it in its own language.
    sendMail(player, MailType.EMailTypeActivityExpiredItemReturn, sums(amounts), [title]);
  }
}

// Before the player does anything that would count for it.
asTimePasses((player, _, to) => {
  for (const [code, { end }] of Object.entries(activitiesOf(player).acts))
    if (end < to) joinRun(player, Number(code));
});

grants.push((player, at) =>
  [...activities.values()].flatMap((activity) => {
    if (!activity.grants || !isUnlocked(player, activity)) return [];
    const act = at < player.world.now ? actAt(player, activity, at) : joinRun(player, activity.code);
    return act ? activity.grants(act) : [];
  }),
);
