import { ActivityType } from '#proxy/proto/ActivityProto';
import { EntityType } from '#proxy/proto/CommonProto';
import { firstPack } from '#rules/activities/firstPack';
import { diamonds, heroCode, Item, item, share } from '#tables/game/codes';
import { roster } from '#tables/game/roster';
import { say } from '#tables/game/say';
import { DAY } from '../../days';
import { activity, goodsOf } from '../activity';
import { newcomers } from '../runs';

const [code, PACK] = [ActivityType.Newfirstrecharge, 1];
/** A red hero, as the screen promises. */
const hero = roster.find(({ model }) => model === 'dragon')?.kind ?? 1;
/** Gifts of each day. */
const days = [
  [
    1,
    [
      [EntityType.EEntityTypeHero, heroCode(hero, 1), 1],
      diamonds(60),
      item(Item.SummonTicket, 2),
      share(300, Item.Honey),
    ],
  ],
  [2, [diamonds(60), item(Item.SummonTicket, 3), item(Item.Torch, 2), share(300, Item.SummonerFeather)]],
  [3, [diamonds(120), item(Item.SummonTicket, 5), item(Item.Torch, 4), item(Item.ChoiceBox, 1)]],
] as const;

activity({
  code,
  shows: { title: say('首充超值礼', 'First Pack'), icon: 'money-bag', stage: 10 },
  runs: newcomers(2, 21),
  rule: firstPack,
  config: [goodsOf(code, PACK), days] as const,
  keeps: () => ({ lDt: 0 }),
  tell(act) {
    const [oneisget, twoisget, threeisget] = [1, 2, 3].map((day) => act.taken(day) > 0);
    // Paid gifts are always due: at the end, those of the remaining days come by mail.
    const now = act.isOver ? act.end + days.length * DAY : act.now;
    return { lDt: act.own.lDt, oneisget, twoisget, threeisget, now };
  },
  sells: {
    [PACK]: {
      yuan: 6,
      most: 1,
      // An order that is paid after the run's end brings all days at once.
      gives: ({ start, end }) => (start < end ? [] : days.flatMap(([, gifts]) => gifts)),
      after(act) {
        // One second earlier, so that the first day has begun.
        act.own.lDt = act.now - 1;
      },
    },
  },
  enrich(act) {
    act.own.lDt = act.now - DAY - 60;
    act.take(1);
  },
});
