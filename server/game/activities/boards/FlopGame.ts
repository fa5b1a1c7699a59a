import type { Triple } from '#config/column/columns';
import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { BAG_POINTS, CARDS, cardDecks, Deck, deckOf, requestOf } from '#rules/activities/cardDecks';
import { pickAny } from '#rules/draw/pick';
import { FIND_TIME } from '#rules/growth/earnings';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import type { Amount } from '../../entities';
import type { Act } from '../Act';
import { activity } from '../activity';
import { festival } from '../runs';

interface Table {
  /** Codes of the open cards, by their positions. */
  open: Record<string, number>;
  points: number;
}

type Row = readonly [code: number, gifts: readonly Triple[], points: number, unread: number, isTop: boolean];

/** Code of the grand prize. */
const TOP = CARDS;
const [PLAIN_POINTS, TOP_POINTS] = [5, 20];

/** Each card comes once in a round. The grand prize is worth four of the others. */
const decks: Readonly<Record<Deck, { cost: Amount; plain: readonly Triple[]; top: Amount }>> = {
  [Deck.Flowers]: {
    cost: item(Item.FlowerToken, 1),
    plain: [share(10, Item.Honey), share(10, Item.SummonerFeather)],
    top: diamonds(16),
  },
  [Deck.Bamboo]: {
    cost: item(Item.BambooToken, 1),
    plain: [share(10, Item.Iron), share(10)],
    top: item(Item.WishStar, 2),
  },
};

function cardsOf(deck: Deck): Row[] {
  const { plain, top } = decks[deck];
  return Array.from({ length: CARDS }, (_, i): Row => {
    const code = i + 1;
    if (code === TOP) return [code, [top], TOP_POINTS, 0, true];
    return [code, [plain[i % plain.length]], PLAIN_POINTS, 0, false];
  });
}

const openIn = (act: Act<Table>, deck: Deck) =>
  Object.entries(act.own.open).filter(([key]) => deckOf(Number(key)) === deck);

const deckList = [Deck.Flowers, Deck.Bamboo].sort((a, b) => requestOf(a) - requestOf(b));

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
          `挂机收益中每${FIND_TIME}分钟获得1个百花令和1个竹笋令，每个可翻开一张牌。`,
          `Your adventure earns you a flower token and a bamboo token every ${FIND_TIME} minutes. Each turns over one card.`,
        ),
      ],
      [
        say(
          `每轮${CARDS}张牌，其中一张是大奖，价值约为其他牌的四倍。`,
          `Each round has ${CARDS} cards. One is the grand prize, worth about four of the others.`,
        ),
      ],
      [
        say(
          `翻出大奖后可以重置，开始新的一轮；平均第${(CARDS + 1) / 2}张翻出，最多${CARDS}张。`,
          `Once you have found it, you can start a new round. That takes ${(CARDS + 1) / 2} cards on average and ${CARDS} at most.`,
        ),
      ],
      [say(`积分每满${BAG_POINTS}，获得一个春分福袋。`, `Every ${BAG_POINTS} points bring a Spring Bag.`)],
    ],
  },
  runs: festival(6, 12),
  rule: cardDecks,
  config: deckList.map((deck) => [[cardsOf(deck)], [decks[deck].cost]] as const) as never,
  // Rounds that were begun go on in the next edition.
  keeps: (last?: Table): Table => ({ open: { ...last?.open }, points: last?.points ?? 0 }),
  tell: (act) => ({
    recordList: Object.entries(act.own.open).map(([key, card]) => [Number(key), card] as const),
    points: act.own.points,
  }),
  grants: () => ({ finds: [Item.FlowerToken, Item.BambooToken] }),
  operate(act, args) {
    const deck = deckList[args.num('id') - 1];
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
    const left = cardsOf(deck).filter(([code]) => !turned.has(code));
    const [code, gifts, points] = pickAny(left, act.player.world.random());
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
