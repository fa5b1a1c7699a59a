import { ActivityType } from '#proxy/proto/ActivityProto';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { newcomers } from '../runs';
import { handsOut } from '../timedGifts';

activity({
  code: ActivityType.NewRole,
  shows: { title: say('远行礼包', "Traveller's Pack"), icon: 'wrapped-gift', stage: 10 },
  runs: newcomers(3, 7),
  ...handsOut(ActivityType.NewRole, [
    {
      day: 1,
      days: 2,
      yuan: 6,
      picture: 'icon/wrapped-gift',
      label: say('远行礼包', "Traveller's Pack"),
      gives: [diamonds(120), item(Item.SummonTicket, 2), share(600, Item.Honey), item(Item.Torch, 3)],
    },
    {
      day: 4,
      days: 2,
      yuan: 12,
      picture: 'icon/backpack',
      label: say('行囊礼包', 'Full Backpack'),
      gives: [diamonds(240), item(Item.SummonTicket, 4), share(1200, Item.Honey), item(Item.Torch, 5)],
    },
  ]),
});
