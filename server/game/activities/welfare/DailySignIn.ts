import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { signIn } from '#rules/activities/signIn';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { laps } from '../runs';

const DAYS = 30;
/** Rewards, repeated every seven days. The last one is the best. */
const week = [
  diamonds(20),
  share(100, Item.Honey),
  item(Item.SummonTicket, 1),
  share(200),
  share(200, Item.SummonerFeather),
  item(Item.Torch, 2),
  item(Item.SummonTicket, 3),
];
const days = Array.from({ length: DAYS }, (_, i) => [week[i % week.length]]);
const numbers = days.map((_, i) => i + 1);
const rules = [
  [say('每日签到', 'Sign-in'), 1],
  [
    say(
      '每天登录都能签到一次，错过的日子不会重置。',
      "Sign in once a day. Missing a day doesn't set you back.",
    ),
  ],
  [say(`${DAYS}天后开始新的一轮。`, `After ${DAYS} days a new calendar begins.`)],
] as const;

activity({
  code: ActivityType.DailySignIn,
  shows: {
    title: say('每日签到', 'Sign-in'),
    icon: 'calendar',
    mood: 'sweet',
    entrance: Entrance.FIX,
    place: 1,
  },
  runs: laps(DAYS),
  rule: signIn,
  config: [days, rules] as const,
  tell: (act) => ({ count: act.visits, targeted: act.takenOf(numbers) }),
  claims: (args) => args.list('codeList').map((day) => day.num()),
  enrich(act) {
    act.comeBefore(12);
    for (let day = 1; day <= 11; day++) act.take(day);
  },
});
