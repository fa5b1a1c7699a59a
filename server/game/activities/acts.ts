import './load';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { MailType } from '#proxy/proto/MailProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import type { Due } from '#rules/activities/activityRule';
import { afterAbsence } from '../adventure/battles';
import { adventureOf } from '../adventure/state';
import { dayOf, midnight, renew } from '../days';
import type { Amount } from '../entities';
import type { Player } from '../Player';
import { type Owner, part } from '../part';
import { grants } from '../player/privileges';
import { goodsFor, rechargeOf } from '../recharge/shelf';
import { turnPages } from '../tasks/taskBook';
import { asTimePasses, sendGifts } from '../world/index';
import { Act, newRunRecord, type RunRecord } from './Act';
import { type Activity, activities } from './activity';
import { type Run, seasons } from './runs';
import { turnedOn } from './turnedOn';

export const activitiesOf = part('Activities', () => ({
  /** Records by activity code: of the runs that the player takes part in, or took part in at the last visit. */
  acts: {} as Record<string, RunRecord>,
  /** Record of the previous run, by activity code. It goes on if the activity was only turned off for a while. */
  left: {} as Record<string, RunRecord>,
  /** Codes that were turned on for this player alone. */
  turnedOn: [] as number[],
}));

/** Runs of activities that were turned on by hand. */
const ON_DEMAND_RUNS = seasons(4);

function isTurnedOn(player: Player, code: number): boolean {
  if (player.world.isRich || turnedOn.has('all')) return true;
  return (
    turnedOn.has(String(code)) ||
    turnedOn.has(ActivityType[code]) ||
    activitiesOf(player).turnedOn.includes(code)
  );
}

/** Turns an activity on for one player, for tests. */
export function turnOn(player: Player, code: number): void {
  const { turnedOn: codes } = activitiesOf(player);
  if (!codes.includes(code)) codes.push(code);
}

function runOf(player: Player, { code, runs }: Activity, now = player.world.now): Run | undefined {
  const born = midnight(player.role.createDt);
  return runs(now, born) ?? (isTurnedOn(player, code) ? ON_DEMAND_RUNS(now, 0) : undefined);
}

/** A run with purchases goes on to its end, even if the calendar has changed since. */
const paidRun = (last: RunRecord | undefined, now: number): Run | undefined =>
  last && now <= last.end && Object.keys(last.bought).length ? last : undefined;

/**
 * Joins the player to the activity's current run, and returns their part in it; nothing while none runs for them. The
 * last run is closed, which mails the rewards left unclaimed there, and the day's first call counts as a visit.
 */
export function joinRun(player: Player, code: number): Act | undefined {
  const activity = activities.get(code);
  const { acts, left } = activitiesOf(player);
  const { now } = player.world;
  const [last, previous] = [acts[code], left[code]];
  const run = activity && (runOf(player, activity) ?? paidRun(last, now));
  if (last && last.start !== run?.start) {
    if (activity) close(player, activity, last);
    left[code] = last;
    delete acts[code];
  }
  if (!activity || !run) return undefined;
  const known = [last, previous].find((record) => record?.start === run.start);
  const record = known ?? newRunRecord(run.start, run.end, activity.keeps?.(left[code]?.own) ?? {});
  record.end = run.end;
  acts[code] = record;
  if (renew(record, 'seenDay', dayOf(now))) record.visits++;
  const act = new Act(player, code, now, record);
  if (!known && player.world.isRich) activity.enrich?.(act);
  return act;
}

/** The player's part in the run of an earlier moment. Unlike `joinRun` it starts and closes no run. */
function actAt(player: Player, activity: Activity, at: number): Act | undefined {
  const { code, keeps } = activity;
  const { acts, left } = activitiesOf(player);
  const run = runOf(player, activity, at);
  if (!run) return undefined;
  const known = [acts[code], left[code]].find((record) => record?.start === run.start);
  return new Act(player, code, at, known ?? newRunRecord(run.start, run.end, keeps?.() ?? {}));
}

/** Joins the player to each activity that runs for them now. */
export const actsOf = (player: Player): Act[] =>
  [...activities.keys()].flatMap((code) => joinRun(player, code) ?? []);

export const configOf = ({ config }: Activity, act: Act): unknown =>
  typeof config === 'function' ? config(act) : config;

/** Gifts that the player can claim now, as the rule says. */
export function dueOf(activity: Activity, act: Act): Due[] {
  const { rule } = activity;
  if (!rule?.ready) return [];
  // The client reads the data from JSON, too, so both find the same gifts.
  const asReceived = (value: unknown) => JSON.parse(JSON.stringify(value ?? null));
  const config = rule.config(asReceived(configOf(activity, act)));
  return [...rule.ready(config, rule.data(asReceived(activity.tell(act))))];
}

/** Whether the player has passed the stage that opens the activity. */
export const isUnlocked = (player: Owner, { shows: { stage = 0 } }: Activity): boolean =>
  adventureOf(player).record >= stage;

/** Claimed gifts can make others ready, such as those of the next round. This limit ends a loop that would go on. */
const MAX_CLAIM_ROUNDS = 100;

/** Takes all gifts that are ready, and those that become ready by this. */
export function takeReady(activity: Activity, act: Act): Amount[] {
  const amounts: Amount[] = [];
  for (let round = 0; round < MAX_CLAIM_ROUNDS; round++) {
    const dues = dueOf(activity, act);
    if (!dues.length) break;
    for (const [id, gift] of dues) {
      act.take(id);
      amounts.push(...gift);
    }
  }
  return amounts;
}

/** Counts money for a run that was paid during it, but whose goods will only be delivered after its end. */
function countPayments(act: Act): void {
  const prices = new Map(goodsFor(undefined).map(({ id, price }) => [id, price]));
  for (const { goods, paidDt = 0 } of Object.values(rechargeOf(act.player).orders)) {
    if (act.start <= paidDt && paidDt <= act.end)
      act.didBefore(TaskDeed.RechargeMoney, prices.get(goods) ?? 0);
  }
}

/** Ends a run: mails the gifts that were ready and not claimed. */
function close(player: Player, activity: Activity, record: RunRecord): void {
  if (!isUnlocked(player, activity)) return;
  // Tasks that weren't claimed still count for a pass that ends with them.
  turnPages(player);
  const act = new Act(player, activity.code, Math.min(player.world.now, record.end), record);
  countPayments(act);
  mailReady(activity, act);
}

function mailReady(activity: Activity, act: Act): void {
  // The title is sent untranslated; clients translate it.
  const { title } = activity.shows;
  sendGifts(act.player, MailType.EMailTypeActivityExpiredItemReturn, takeReady(activity, act), [title]);
}

// The stages that the team has passed during an absence are only known after the runs that ended meanwhile were closed.
afterAbsence.push((player, from) => {
  const activity = activities.get(ActivityType.HangUpSystemWarOrder);
  const last = activity && activitiesOf(player).left[activity.code];
  if (last && from <= last.end && isUnlocked(player, activity))
    mailReady(activity, new Act(player, activity.code, last.end, last));
});

asTimePasses((player, from, to) => {
  // Closes runs that have ended, before new deeds could count for them.
  for (const [code, { end }] of Object.entries(activitiesOf(player).acts))
    if (end < to) joinRun(player, Number(code));
  if (dayOf(from) === dayOf(to)) return;
  // New runs count deeds from the first look at them, which mustn't wait for the client's questions.
  for (const act of actsOf(player)) if (act.visits === 1) activities.get(act.code)?.tell(act);
});

grants.push((player, at) =>
  [...activities.values()].flatMap((activity) => {
    if (!activity.grants || !isUnlocked(player, activity)) return [];
    const act = at < player.world.now ? actAt(player, activity, at) : joinRun(player, activity.code);
    return act ? activity.grants(act) : [];
  }),
);
