import { ActivityType } from '#proxy/proto/ActivityProto';
import { ColorType } from '#proxy/proto/CommonProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { bestTier, harvest } from '#rules/activities/harvest';
import { pickAny } from '#rules/draw/pick';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { luckOf } from '../../people/luck';
import type { Act } from '../Act';
import { activity, type Shows } from '../activity';
import { festival, type Runs } from '../runs';

interface Field {
  /** Number of gifts that have ever grown, and of those that wait to be claimed. */
  grown: number;
  waiting: number;
  /** Number of claims that `waiting` takes into account. */
  claims: number;
  /** Server seconds since which the next gift grows, and the seconds that it takes. */
  since: number;
  pace: number;
}

const MINUTE = 60;
/** Maximum time for which gifts pile up. */
const MAX_HOURS = 12;
const MAX_SECONDS = MAX_HOURS * 60 * MINUTE;

/** Possible gifts. */
const gifts = [
  share(10),
  share(10, Item.Honey),
  item(Item.WishStar, 1),
  share(10, Item.Iron),
  share(10, Item.SummonerFeather),
];
const giftOf = (act: Act<Field>, place: number) =>
  pickAny(gifts, luckOf(act.player.id, act.code, act.start, place));

/** Id under which claims are counted, and the number to which the codes of bought tiers are added. */
const [CLAIM_ID, FIRST_TIER_ID] = [1, 10];

/** Minutes from gift to gift, price in diamonds or required total of payments in yuan, and colour. */
const tiers = [
  [60, 100, 0, ColorType.EColorTypeGreen],
  [30, 300, 0, ColorType.EColorTypeBlue],
  [20, 0, 30, ColorType.EColorTypeRed],
  [10, 0, 98, ColorType.EColorTypeLegend],
] as const;

const festivals: readonly {
  readonly code: ActivityType;
  readonly shows: Shows;
  readonly runs: Runs;
  readonly names: readonly string[];
  readonly icon: string;
  readonly words: string;
}[] = [
  {
    code: ActivityType.CutDownTrees,
    shows: { title: say('月下丰收', 'Moonlit Harvest'), icon: 'deciduous-tree', mood: 'night' },
    runs: festival(1),
    names: [
      say('木斧', 'Wooden Axe'),
      say('铁斧', 'Iron Axe'),
      say('银斧', 'Silver Axe'),
      say('金斧', 'Golden Axe'),
    ],
    icon: 'axe',
    words: say('每次砍树都有一份礼物', 'Each tree brings a gift'),
  },
  {
    code: ActivityType.LanternPray,
    shows: { title: say('佳节祈福', 'Lantern Wishes'), icon: 'red-paper-lantern', mood: 'night' },
    runs: festival(3),
    names: [
      say('平安灯', 'Peace Lamp'),
      say('如意灯', 'Wish Lamp'),
      say('吉祥灯', 'Luck Lamp'),
      say('团圆灯', 'Friend Lamp'),
    ],
    icon: 'red_paper_lantern',
    words: say('每次祈福都有一份礼物', 'Each wish brings a gift'),
  },
];

const help = say(
  `激活后每隔一段时间自动长出一份礼物，最多积攒${MAX_HOURS}小时，在节日页面一键领取。激活更好的一档，礼物来得更快。`,
  `Unlock an item on the festival page to receive gifts at regular intervals. They pile up for up to ${MAX_HOURS} hours, and you can claim them all at once. Better items bring gifts faster.`,
);

for (const { code, shows, runs, names, icon, words } of festivals) {
  const rows = tiers.map(
    ([minutes, price, money, color], i) =>
      [i + 1, minutes * MINUTE, price ? i + 1 : 0, money, icon, color, names[i], words] as const,
  );
  const prices = tiers.flatMap(([, price], i) => (price ? [[i + 1, [diamonds(price)]] as const] : []));
  const config = [0, rows, prices] as const;
  const { tiers: parsedTiers } = harvest.config(config);
  const paid = (act: Act) => act.done(TaskDeed.RechargeMoney);
  const isActive = (act: Act, i: number) => {
    const [, , money] = tiers[i];
    return money ? paid(act) >= money : act.taken(FIRST_TIER_ID + i + 1) > 0;
  };

  /** Updates the saved state: adds the gifts that have grown since the last call. */
  const updatedState = (act: Act<Field>): Field => {
    const { own, now } = act;
    if (act.taken(CLAIM_ID) !== own.claims) Object.assign(own, { claims: act.taken(CLAIM_ID), waiting: 0 });
    if (own.pace) {
      const num = Math.floor((now - own.since) / own.pace);
      const room = Math.max(0, Math.floor(MAX_SECONDS / own.pace) - own.waiting);
      own.grown += Math.min(num, room);
      own.waiting += Math.min(num, room);
      own.since += num * own.pace;
    }
    const active = rows.flatMap(([id], i) => (isActive(act, i) ? id : []));
    const { interval: pace = 0 } = bestTier(parsedTiers, active) ?? {};
    if (pace !== own.pace) {
      // The next gift has grown by a part already. With a faster tier, the same part of its shorter time counts.
      const grownPart = own.pace ? (now - own.since) / own.pace : 0;
      Object.assign(own, { pace, since: now - Math.floor(grownPart * pace) });
    }
    return own;
  };

  activity({
    code,
    typeCode: ActivityType.CutDownTrees,
    runs,
    rule: harvest,
    shows: { ...shows, help },
    config,
    keeps: (): Field => ({ grown: 0, waiting: 0, claims: 0, since: 0, pace: 0 }),
    tell(act: Act<Field>) {
      const { grown, waiting, pace, since } = updatedState(act);
      return {
        rewards: Array.from({ length: waiting }, (_, i) => giftOf(act, grown - waiting + i)),
        cdCodeL: rows.flatMap(([id], i) => (isActive(act, i) ? id : [])),
        rechargeAmounts: paid(act),
        nextDt: pace && (waiting + 1) * pace <= MAX_SECONDS ? since + pace : 0,
      };
    },
    operate(act, args) {
      const tier = args.num('costCode');
      const [, price] = tiers[tier - 1] ?? [];
      if (args.num('operType') !== 1 || !price || isActive(act, tier - 1)) return undefined;
      return { id: FIRST_TIER_ID + tier, costs: [diamonds(price)] };
    },
    enrich(act) {
      for (const tier of [1, 2]) act.take(FIRST_TIER_ID + tier);
      Object.assign(act.own, { grown: 9, waiting: 9, pace: 30 * MINUTE, since: act.now });
    },
  });
}
