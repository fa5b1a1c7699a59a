import { ActivityType } from '#proxy/proto/ActivityProto';
import { MailType } from '#proxy/proto/MailProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { clubTasks } from '#rules/activities/clubTasks';
import { diamonds } from '#tables/game/codes';
import { range } from '#tables/game/curves';
import { say } from '#tables/game/say';
import { dayOf } from '../../days';
import { sendGifts } from '../../world/index';
import type { Act } from '../Act';
import { activity } from '../activity';
import { always } from '../runs';

const {
  ActivityGameCommunitySignIn: Visit,
  ActivityGameCommunityPost: Post,
  ActivityGameCommunityLike: Like,
  ActivityGameCommunityComment: Comment,
} = TaskDeed;
/** Deeds whose counts start at 0 every day. */
const dailyDeeds: readonly TaskDeed[] = [Post, Like, Comment];
const tasks = [
  [1, [1], [diamonds(100)], TaskDeed.ActivityGameCommunitySubscribe] as const,
  ...range(1, 10).map((day) => [9 + day, [day], [diamonds(10 + 10 * day)], Visit] as const),
  [30, [1], [diamonds(30)], Post] as const,
  [31, [3], [diamonds(20)], Like] as const,
  [32, [1], [diamonds(20)], Comment] as const,
];
const config = [0, tasks] as const;
const { tasks: parsedTasks } = clubTasks.config(config);
const knownDeeds = new Set(parsedTasks.map(({ deed }) => deed));

interface Club {
  /** Count of each deed, and when the host last reported it. */
  told: Record<string, { key: number; dt: number }>;
}

/** Mails the rewards for an earlier day's posts that the player hasn't claimed. */
function sendLeft(act: Act<Club>): void {
  const { told } = act.own;
  const amounts = dailyDeeds.flatMap((deed) => {
    const { key, dt } = told[deed] ?? { key: 0, dt: 0 };
    if (!key || dayOf(dt) >= dayOf(act.now)) return [];
    told[deed] = { key: 0, dt };
    const that = act.at(dt);
    const left = parsedTasks.filter(
      (task) => task.deed === deed && task.goal <= key && !that.takenToday(task.code),
    );
    return left.flatMap(({ gifts }) => gifts);
  });
  sendGifts(act.player, MailType.EMailTypeDailyTaskExpReward, amounts);
}

/** Rewards for visits and posts in the host's community, which the host reports to the client. */
activity({
  code: ActivityType.GameCommunityTask,
  shows: { title: say('游戏圈福利', 'Club Gifts'), icon: 'speech-balloon' },
  runs: always,
  rule: clubTasks,
  config,
  keeps: (): Club => ({ told: {} }),
  tell(act) {
    sendLeft(act);
    return {
      // Clients expect an entry for visits even before the first one.
      tasks: Object.entries({ [Visit]: { key: 0, dt: 0 }, ...act.own.told }).flatMap(([name, report]) => {
        const taskSubType = Number(name);
        const isToday = dayOf(report.dt) >= dayOf(act.now);
        const isDaily = dailyDeeds.includes(taskSubType);
        const key = isDaily && !isToday ? 0 : report.key;
        // The time tells clients that today's visit is counted.
        const today = taskSubType === Visit && isToday ? { dt: report.dt } : {};
        const times = (code: number) => (isDaily ? act.takenToday(code) : act.taken(code));
        const taken = parsedTasks.filter(({ code, deed }) => deed === taskSubType && times(code));
        const claimed = taken.map(({ code }) => ({ code, taskSubType, key, targeted: true, ...today }));
        return [...claimed, { code: undefined, taskSubType, key, targeted: false, ...today }];
      }),
    };
  },
  operate(act, args) {
    const reports = args.list('progressList').map((pair) => [pair.num('0'), pair.num('1')] as const);
    if (!reports.length || reports.some(([deed]) => !knownDeeds.has(deed))) return undefined;
    return {
      after: () => {
        sendLeft(act);
        for (const [deed, value] of reports) {
          const before = act.own.told[deed];
          const isCounted = deed === Visit && before && dayOf(before.dt) >= dayOf(act.now);
          // For visits the client only reports that there was one today, so the days are counted here.
          const key = deed === Visit ? (before?.key ?? 0) + 1 : value;
          if (!isCounted) act.own.told[deed] = { key, dt: act.now };
        }
      },
    };
  },
});
