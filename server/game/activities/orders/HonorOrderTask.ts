import { ActivityType } from '#proxy/proto/ActivityProto';
import { honorOrderTasks } from '#rules/activities/honorOrder';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { challenges } from '../honour';
import { after, seasons } from '../runs';

/** Shown as a tab of the honour pass, so it has no icon in the entrance. */
activity({
  code: ActivityType.HonorOrderTask,
  shows: { title: say('荣耀挑战', 'Honour Challenges'), icon: 'bullseye' },
  runs: after(31, seasons(2, 1, 2)),
  rule: honorOrderTasks,
  config: [challenges.map(({ code }) => code)] as const,
  tell: (act) => ({
    taskL: challenges.map(({ code, deed }) => ({ code, key: act.done(deed), isTarget: act.taken(code) > 0 })),
  }),
});
