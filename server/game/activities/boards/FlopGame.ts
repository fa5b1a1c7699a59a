import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { BAG_POINTS, CARDS, cardDecks, Deck, deckOf, requestOf } from '#rules/activities/cardDecks';
import { diamonds, Item, item } from '#tables/game/codes';
import { say } from '#tables/game/say';
import type { Amount } from '../../entities';
import type { Act } from '../Act';
import { activity } from '../activity';
import { festival } from '../runs';
import { type PaidByStage, stageGift } from '../stageGift';

interface Table extends PaidByStage {
  /** Cards that lie open, by their keys. */
  open: Record<string, number>;
  points: number;
}

type Row = readonly [code: number, gifts: Amount[], points: number, unread: number, isTop: boolean];

const TOP = CARDS;
const [PLAIN_POINTS, TOP_POINTS] = [5, 30];

/** Each card lies in a round once. The last one is worth four of the others. */
const decks: Readonly<Record<Deck, { cost: Amount; kinds: readonly number[]; top: Amount }>> = {
  [Deck.Flowers]: {
    cost: item(Item.FlowerToken, 1),
    kinds: [Item.Honey, Item.SummonerFeather],
    top: diamonds(20),
  },
  [Deck.Bamboo]: {
    cost: item(Item.BambooToken, 1),
    kinds: [Item.Iron, Currency.EPropertyTypeGold],
    top: item(Item.WishStar, 4),
  },
};

function cardsOf(act: Act<Table>, deck: Deck): Row[] {
  const { kinds, top } = decks[deck];
  return Array.from({ length: CARDS }, (_, i): Row => {
    const code = i + 1;
    if (code === TOP) return [code, [top], TOP_POINTS, 0, true];
    return [code, [stageGift(act, kinds[i % kinds.length], 0.05)], PLAIN_POINTS, 0, false];
  });
}

const openIn = (act: Act<Table>, deck: Deck) =>
  Object.entries(act.own.open).filter(([key]) => deckOf(Number(key)) === deck);

const both = [Deck.Flowers, Deck.Bamboo].sort((a, b) => requestOf(a) - requestOf(b));

enum Action {
  Reset = 1,
  Turn = 3,
}

activity({
  code: ActivityType.FlopGame,
  shows: {
    title: say('春暖花开', 'Cards'),
    icon: 'flower-playing-cards',
    mood: 'sweet',
    entrance: Entrance.COMMON,
    place: 4,
    help: [
      [say('春暖花开', 'Cards'), 1],
      [
        say(
          '冒险收益中每48分钟获得1个百花令和1个竹笋令，每个可翻开一张牌。',
          "The adventure's earnings bring a flower token and a bamboo token every 48 minutes. Each turns one card.",
        ),
      ],
      [
        say(
          '每轮九张牌，各不相同，其中一张是大奖，价值约为其他牌的四倍。',
          'A round has nine cards. One of them is the big one, worth about four of the others.',
        ),
      ],
      [
        say(
          '翻出大奖后可以重置，开始新的一轮；平均第5张翻出，最多9张。',
          'Once it lies open you may begin a new round. It takes five cards on average, and never more than nine.',
        ),
      ],
      [say('积分每满200，获得一个春分福袋。', 'Each 200 points bring a Spring Bag.')],
    ],
  },
  runs: festival(6, 12),
  rule: cardDecks,
  config: (act: Act<Table>) =>
    both.map((deck) => [[cardsOf(act, deck)], [decks[deck].cost]] as const) as never,
  keeps: (): Table => ({ stage: 0, open: {}, points: 0 }),
  tell: (act) => ({
    recordList: Object.entries(act.own.open).map(([key, card]) => [Number(key), card] as const),
    points: act.own.points,
  }),
  grants: () => ({ finds: [Item.FlowerToken, Item.BambooToken] }),
  operate(act, args) {
    const deck = both[args.num('id') - 1];
    if (!deck) return undefined;
    const { own } = act;
    const open = openIn(act, deck);
    if (args.num('actionType') === Action.Reset) {
      if (!open.some(([, card]) => card === TOP)) return undefined;
      return {
        after() {
          for (const [key] of open) delete own.open[key];
        },
      };
    }
    const key = args.num('num');
    const place = key % 100;
    const isCard = deckOf(key) === deck && key < 200 && place >= 1 && place <= CARDS;
    if (args.num('actionType') !== Action.Turn || !isCard || own.open[key]) return undefined;
    const turned = new Set(open.map(([, card]) => card));
    const left = cardsOf(act, deck).filter(([code]) => !turned.has(code));
    const [code, gifts, points] = left[Math.floor(act.player.world.random() * left.length)];
    const sum = own.points + points;
    const bags = Math.floor(sum / BAG_POINTS);
    return {
      costs: [decks[deck].cost],
      gives: bags ? [...gifts, item(Item.SpringBag, bags)] : gifts,
      after() {
        own.open[key] = code;
        own.points = sum % BAG_POINTS;
      },
    };
  },
  enrich(act) {
    Object.assign(act.own, { points: 85, open: { 102: 3, 105: TOP, 106: 4, 108: 1, 2: 2 } });
  },
});
