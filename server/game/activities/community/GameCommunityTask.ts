import { ActivityType } from '#proxy/proto/ActivityProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { clubTasks } from '#rules/activities/clubTasks';
import { diamonds } from '#tables/game/codes';
import { range } from '#tables/game/curves';
import { say } from '#tables/game/say';
import { correctFutureTimes, dayOf } from '../../days';
import { activity } from '../activity';
import { always } from '../runs';

const {
  ActivityGameCommunitySignIn: Visit,
  ActivityGameCommunityPost: Post,
  ActivityGameCommunityLike: Like,
  ActivityGameCommunityComment: Comment,
} = TaskDeed;
/** They begin anew each day. */
const daily: readonly TaskDeed[] = [Post, Like, Comment];
const tasks = [
  [1, [1], [diamonds(100)], TaskDeed.ActivityGameCommunitySubscribe] as const,
  ...range(1, 10).map((day) => [9 + day, [day], [diamonds(10 + 10 * day)], Visit] as const),
  [30, [1], [diamonds(30)], Post] as const,
  [31, [3], [diamonds(20)], Like] as const,
  [32, [1], [diamonds(20)], Comment] as const,
];
const config = [0, tasks] as const;
const { tasks: read } = clubTasks.config(config);
const known = new Set(read.map(({ deed }) => deed));

interface Club {
  /** By the deed: how often, and when the host has told of it last. */
  told: Record<string, { key: number; dt: number }>;
}

/** What players do in the host's club, as the host tells their client. */
activity({
  code: ActivityType.GameCommunityTask,
  shows: { title: say('游戏圈福利', 'Club Gifts'), icon: 'speech-balloon' },
  runs: always,
  rule: clubTasks,
  config,
  keeps: (): Club => ({ told: {} }),
  tell: (act) => ({
    // The first visit is still to come, and clients look for it.
    tasks: Object.entries({ [Visit]: { key: 0, dt: 0 }, ...act.own.told }).flatMap(([name, told]) => {
      const taskSubType = Number(name);
      const isToday = dayOf(told.dt) >= dayOf(act.now);
      const isDaily = daily.includes(taskSubType);
      const key = isDaily && !isToday ? 0 : told.key;
      // Each day's visit counts anew.
      const today = taskSubType === Visit && isToday ? { dt: told.dt } : {};
      const times = (code: number) => (isDaily ? act.takenToday(code) : act.taken(code));
      const taken = read.filter(({ code, deed }) => deed === taskSubType && times(code));
      const claimed = taken.map(({ code }) => ({ code, taskSubType, key, targeted: true, ...today }));
      return [...claimed, { code: undefined, taskSubType, key, targeted: false, ...today }];
    }),
  }),
  operate(act, args) {
    const news = args.list('progressList').map((pair) => [pair.num('0'), pair.num('1')] as const);
    if (!news.length || news.some(([deed]) => !known.has(deed))) return undefined;
    return {
      after: () => {
        for (const [deed, value] of news) {
          const before = act.own.told[deed];
          if (before) correctFutureTimes(before, act.now, 'dt');
          const isOld = deed === Visit && before && dayOf(before.dt) >= dayOf(act.now);
          // The client says that a day has come, not how many there were.
          const key = deed === Visit ? (before?.key ?? 0) + 1 : value;
          if (!isOld) act.own.told[deed] = { key, dt: act.now };
        }
      },
    };
  },
});
