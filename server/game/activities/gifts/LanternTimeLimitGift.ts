import { ActivityType } from '#proxy/proto/ActivityProto';
import { diamonds, Item, item } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { packs } from '../packs';
import { festival } from '../runs';

/** It opens from the festival's screen. */
activity({
  code: ActivityType.LanternTimeLimitGift,
  shows: { title: say('元宵特惠', 'Lantern Packs'), icon: 'red-paper-lantern', mood: 'night' },
  runs: festival(3),
  ...packs(ActivityType.LanternTimeLimitGift, [
    { title: say('元宵小礼', 'A Little Light'), gives: [item(Item.WishStar, 10), diamonds(10)], most: 1 },
    {
      title: say('灯笼礼包', 'Lantern Pack'),
      yuan: 6,
      gives: [diamonds(120), item(Item.WishStar, 40)],
      most: 3,
    },
    {
      title: say('团圆礼包', 'Family Pack'),
      yuan: 30,
      most: 2,
      gives: [diamonds(600), item(Item.WishStar, 120), item(Item.SummonTicket, 6)],
    },
  ]),
});
