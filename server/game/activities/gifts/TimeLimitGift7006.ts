import { ActivityType } from '#proxy/proto/ActivityProto';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { packs } from '../packs';
import { festival } from '../runs';

/** The client doesn't show limits this high. */
const UNLIMITED = 999;

activity({
  code: ActivityType.TimeLimitGift7006,
  shows: { title: say('节日特惠', 'Party Packs'), icon: 'moon-cake', mood: 'night' },
  runs: festival(1),
  ...packs(ActivityType.TimeLimitGift7006, [
    { title: say('节日小礼', 'A Small Treat'), gives: [share(100, Item.Honey)], most: 1 },
    {
      title: say('月饼礼包', 'Moon Cake Pack'),
      yuan: 6,
      gives: [diamonds(120), share(600, Item.Honey)],
      most: UNLIMITED,
    },
    {
      title: say('赏月礼包', 'Full Moon Pack'),
      yuan: 30,
      gives: [diamonds(600), item(Item.SummonTicket, 6)],
      most: 3,
    },
  ]),
});
