import { ActivityType } from '#proxy/proto/ActivityProto';
import { diamonds, Item, item } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity, type Shows } from '../activity';
import { festival, type Runs } from '../runs';
import { handsOut } from '../timedGifts';

/** These open from their festivals' screens. */
const festivals: readonly (readonly [code: number, shows: Shows, runs: Runs, picture: string])[] = [
  [
    ActivityType.NewRole1016,
    { title: say('中秋礼包', 'Moon Gifts'), icon: 'moon-cake', mood: 'night' },
    festival(1),
    'icon/moon-cake',
  ],
  [
    ActivityType.LanternNewRole,
    { title: say('元宵礼包', 'Lantern Gifts'), icon: 'red-paper-lantern', mood: 'night' },
    festival(3),
    'icon/red-paper-lantern',
  ],
];

for (const [code, shows, runs, picture] of festivals) {
  activity({
    code,
    shows: { ...shows, stage: 10 },
    runs,
    ...handsOut(code, [
      { day: 1, days: 2, yuan: 6, picture, gives: [diamonds(120), item(Item.SummonTicket, 2)] },
      {
        day: 1,
        days: 3,
        yuan: 12,
        picture,
        gives: [diamonds(240), item(Item.SummonTicket, 4), item(Item.Torch, 4)],
      },
      {
        day: 1,
        days: 5,
        yuan: 30,
        picture,
        gives: [diamonds(600), item(Item.SummonTicket, 10), item(Item.Torch, 8)],
      },
    ]),
  });
}
