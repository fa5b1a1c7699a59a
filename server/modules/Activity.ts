import * as ActivityProto from '#proxy/proto/ActivityProto';
import type { TaskDeed } from '#proxy/proto/TaskProto';
import { taskRounds } from '#rules/activities/taskRounds';
import { clock } from '#runtime/Clock';
import { demand, ErrorCode } from '../ErrorCode';
import type { Act } from '../game/activities/Act';
import { type Activity, activities, type Outcome } from '../game/activities/activity';
import { actsOf, configOf, dueOf, isUnlocked, joinRun, turnOn } from '../game/activities/acts';
import { dataToSend, tellNews } from '../game/activities/news';
import '../game/activities/sales';
import { command, Extra } from '../game/dev/commands';
import { give, sums, take, worthNow } from '../game/entities';
import { handlers } from '../game/handlers';
import type { Player } from '../game/Player';
import { countDeed } from '../game/tasks/deeds';

/** Keys under which requests name the claimed gift, unless the activity has its own `claims`. */
const CLAIM_KEYS = ['code', 'id', 'day', 'level'];

function activityInfo(activity: Activity, act: Act) {
  const { code, typeCode = 0, content, shows } = activity;
  const config = JSON.stringify(configOf(activity, act) ?? []);
  return {
    code,
    typeCode,
    startDt: act.start,
    endDt: act.end,
    config,
    content: content === undefined ? config : JSON.stringify(content),
    productName: shows.title,
  };
}

/** The activity and the player's part in it. Refused if it isn't running, or still locked. */
function demandRunning(player: Player, code: number) {
  const activity = activities.get(code);
  const act = joinRun(player, code);
  demand(activity && act && isUnlocked(player, activity), ErrorCode.NotOpen);
  return { activity, act };
}

/** Clients rely on new data after every reply. */
const tellAfter = (player: Player, code: number) => clock.after(0.001, () => tellNews(player, code, true));

function claim(player: Player, code: number, args: Extra): Outcome {
  const { activity, act } = demandRunning(player, code);
  const wanted = activity.claims
    ? activity.claims(args)
    : (CLAIM_KEYS.map((name) => args.num(name)).find(Boolean) ?? 0);
  const isWanted =
    typeof wanted === 'number'
      ? (id: number) => !wanted || id === wanted
      : (id: number) => wanted.includes(id);
  const dues = dueOf(activity, act).filter(([id]) => isWanted(id));
  demand(dues.length);
  const gifts = dues.flatMap(([, gift]) => gift);
  return {
    gives: sums(worthNow(player, gifts)),
    after: () => {
      for (const [id] of dues) act.take(id);
    },
  };
}

/** Takes the costs of an outcome, applies its changes and gives its rewards. Refused if the player can't pay. */
function applyOutcome(player: Player, code: number, outcome: Outcome) {
  const { id, times = 1, costs = [], gives = [], after, tells } = outcome;
  const clientCost = costs.length ? take(player, costs) : undefined;
  const act = joinRun(player, code);
  if (id !== undefined) act?.take(id, times);
  after?.();
  const clientReward = gives.length ? give(player, gives) : undefined;
  const info = tells ? JSON.stringify(tells) : act && dataToSend(player, act);
  tellAfter(player, code);
  return { info, clientReward, clientCost };
}

export default handlers(ActivityProto, {
  GetActivityList(player) {
    return {
      activities: actsOf(player).flatMap((act) => activityInfo(activities.get(act.code) as Activity, act)),
    };
  },

  GetActivityStartDt: (player, { code }) => ({ startDt: joinRun(player, code)?.start ?? 0 }),

  GetCommonActivityInfo(player, { code = 0 }) {
    const act = joinRun(player, code);
    demand(act, ErrorCode.NotOpen);
    return { code, info: dataToSend(player, act) };
  },

  GetCommonActivityInfoList(player, { codes }) {
    const infos = [...new Set(codes)].map((code) => {
      const act = joinRun(player, code);
      return act ? { code, info: dataToSend(player, act) } : { code, err: ErrorCode.NotOpen };
    });
    return { infos };
  },

  GetCommonReward: (player, { code = 0, jsonArgs = '' }) =>
    applyOutcome(player, code, claim(player, code, Extra.read(jsonArgs))),

  DoCommonOperation(player, { code = 0, jsonArgs = '' }) {
    const { activity, act } = demandRunning(player, code);
    const outcome = activity.operate?.(act, Extra.read(jsonArgs));
    demand(outcome);
    return applyOutcome(player, code, outcome);
  },

  /** The pictures are part of the data tables. */
  GetActivityImgList: () => ({ images: [] }),

  GetCommonDetailInfo(player, { code = 0 }) {
    const { activity, act } = demandRunning(player, code);
    return { info: JSON.stringify(activity.detail?.(act) ?? []) };
  },
});

/** Completes the tasks with this code in all running activities. */
command('finishTask', (player, extra) => {
  const code = extra.num('code');
  const missing = actsOf(player).flatMap((act) => {
    const activity = activities.get(act.code);
    if (activity?.rule !== taskRounds) return [];
    const { tasks } = taskRounds.config(configOf(activity, act));
    const { goal = 0, deed } = tasks.find((task) => task.code === code) ?? {};
    return deed ? [[deed as TaskDeed, goal - act.done(deed)] as const] : [];
  });
  demand(missing.length);
  for (const [deed, num] of missing) if (num > 0) countDeed(player, deed, num);
});

command('TurnOnActivity', (player, extra) => turnOn(player, extra.num('code')));
