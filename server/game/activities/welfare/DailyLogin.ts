import { ActivityType } from '#proxy/proto/ActivityProto';
import { loginDays } from '#rules/activities/loginDays';
import { diamonds, Item, item } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { festival } from '../runs';

const days = [1, 2, 3, 4, 5];

/** It opens from the festival's screen. */
activity({
  code: ActivityType.DailyLogin,
  shows: { title: say('月圆之夜', 'Moonlit Nights'), icon: 'red-paper-lantern', mood: 'night' },
  runs: festival(1),
  rule: loginDays,
  config: days.map((day) => [day, day, [item(Item.WishStar, 20 + 10 * day), diamonds(10 * day)]] as const),
  tell: (act) => ({ curDay: act.visits, targeted: act.takenOf(days) }),
  enrich: (act) => act.take(1),
});
