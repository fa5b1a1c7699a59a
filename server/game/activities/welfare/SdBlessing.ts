import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { Feature } from '#proxy/proto/CommonProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { JigsawClaim, jigsaw, jigsawGift } from '#rules/activities/jigsaw';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { weekly } from '../runs';

const { Box, BigBox, Task } = JigsawClaim;

/** Deeds with four goals each. Every goal brings a piece of the picture. */
const errands = [
  [TaskDeed.HighGashaponTimes, [5, 10, 20, 30], say('招募英雄', 'Summon heroes'), Feature.HeroGaCha],
  [TaskDeed.ShopBuyTimes, [1, 3, 6, 10], say('在黑市购物', 'Buy at the Black Market'), Feature.ShopMystical],
  [
    TaskDeed.CrystalTowerOpenTowerBox,
    [20, 50, 100, 200],
    say('敲开水晶', 'Open crystals'),
    Feature.CrystalTower,
  ],
  [
    TaskDeed.ArenaChallengeTimes,
    [2, 5, 10, 15],
    say('挑战竞技场', 'Fight in the arena'),
    Feature.SeasonArena,
  ],
] as const;
const gifts = [[share(100)], [share(50, Item.Honey)], [diamonds(20)], [item(Item.SummonTicket, 1)]];

/** The lowest goals come first. */
const tasks = gifts.flatMap((gift, step) =>
  errands.map(([deed, goals, desc, jump], place) => {
    return [step * errands.length + place + 1, [goals[step]], deed, desc, gift, jump] as const;
  }),
);
/** A box for each row of the picture. */
const boxes = [
  [item(Item.Torch, 2), diamonds(30)],
  [item(Item.SummonTicket, 2), diamonds(40)],
  [item(Item.WishStar, 40), diamonds(50)],
  [item(Item.SummonTicket, 4), diamonds(60)],
].map((gift, row) => {
  const { length } = errands;
  return [row + 1, gift, tasks.slice(row * length, (row + 1) * length).map(([code]) => code)] as const;
});

activity({
  code: ActivityType.SdBlessing,
  shows: {
    title: say('拼图派对', 'Jigsaw'),
    icon: 'puzzle-piece',
    mood: 'sweet',
    entrance: Entrance.CYCLE,
    place: 1,
  },
  runs: weekly(4),
  rule: jigsaw,
  config: [tasks, boxes, [item(Item.RedShard, 20), item(Item.SummonTicket, 10)]] as const,
  tell: (act) => ({
    tasks: tasks.map(([code, , deed]) => ({
      code,
      key: act.done(deed),
      gReward: act.taken(jigsawGift(Task, code)) > 0,
    })),
    gRewards: Object.fromEntries(boxes.map(([code]) => [code - 1, act.taken(jigsawGift(Box, code))])),
    bigReward: act.taken(jigsawGift(BigBox)) > 0,
  }),
  enrich(act) {
    for (const [deed] of errands) act.didBefore(deed, 10);
    for (const gift of [jigsawGift(Task, 1), jigsawGift(Task, 2), jigsawGift(Box, 1)]) act.take(gift);
  },
  claims: (args) => jigsawGift(args.num('type'), args.num('code')),
});
