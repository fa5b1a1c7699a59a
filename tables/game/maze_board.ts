import { ActivityElementLO, NewMagpieEventLO, NewMagpieLayerLO } from '#config/table/activities';
import { CreepLO } from '#config/table/CreepLO';
import { ItemLO } from '#config/table/items';
import { ActivityType, MagpieEvent } from '#proxy/proto/ActivityProto';
import { ColorType } from '#proxy/proto/CommonProto';
import { creepAt } from '#rules/growth/stageStrength';
import { apples, Cell, CHAPTERS, LUCKY_USES, layersOf } from '#server/game/activities/maze_board/events';
import { CYCLES, creepOf, FLOORS, stageOf } from '#server/game/activities/maze_board/floors';
import { blank, rows } from '../format/TableContent';
import { diamonds, Item, item, share } from './codes';
import { range } from './curves';
import { makeItem } from './makeItem';
import { say } from './say';
import { back, bosses, front } from './stages';

const chapters = range(1, CHAPTERS);

/** Goods of the shop on the way: reward, price, limit, and the thousandths of the price that are left to pay. */
const shop = [
  [item(Item.SummonTicket, 1), diamonds(100), 2, 1000],
  [apples(3), diamonds(30), 3, 1000],
  [item(Item.Torch, 2), diamonds(60), 2, 900],
  [item(Item.WishStar, 10), diamonds(60), 1, 900],
  [item(Item.KeyPiece, 5), diamonds(20), 3, 1000],
  [share(75, Item.SummonerFeather), diamonds(30), 2, 1000],
  [item(Item.RedShard, 2), diamonds(90), 1, 1000],
  [item(Item.QuickBattleTicket, 1), diamonds(50), 1, 1000],
  [item(Item.Hourglass, 2), diamonds(40), 2, 900],
] as const;

const luck = [
  [
    Cell.DoubleChests,
    say(
      `接下来路上的${LUCKY_USES[Cell.DoubleChests]}个宝箱，奖励翻倍！终点的宝箱除外。`,
      `The next ${LUCKY_USES[Cell.DoubleChests]} chests bring twice as much, but not the one at the chapter's end!`,
    ),
  ],
  [
    Cell.RefundedSteps,
    say(
      `树上掉下了苹果，可以再走${LUCKY_USES[Cell.RefundedSteps]}步！`,
      `Apples fall from a tree: ${LUCKY_USES[Cell.RefundedSteps]} more steps for you!`,
    ),
  ],
  [
    Cell.CheaperShops,
    say(
      `店主心情很好，接下来${LUCKY_USES[Cell.CheaperShops]}次购买打八折！`,
      `The shopkeeper is in a good mood: 20% off your next ${LUCKY_USES[Cell.CheaperShops]} purchases at the Spring Shop!`,
    ),
  ],
] as const;

const questions = [
  {
    id: Cell.Beehive,
    question: say(
      '云边有一棵苹果树，树上挂着一颗星星。',
      'At the edge of a cloud stands an apple tree with a star in it.',
    ),
    option: [say('摘苹果', 'Pick apples'), say('摘星星', 'Pick the star')],
    optionRewards: [[apples(2)], [item(Item.WishStar, 3)]],
    rewardDesc: [
      say('苹果又脆又甜！', 'Crisp and sweet!'),
      say('星星在手心里发光。', 'It glows in your hand.'),
    ],
  },
  {
    id: Cell.Signpost,
    question: say(
      '路牌上写着：左边有宝石，右边有火把。',
      'A signpost says: gems to the left, torches to the right.',
    ),
    option: [say('去左边', 'Left'), say('去右边', 'Right')],
    optionRewards: [[diamonds(15)], [item(Item.Torch, 1)]],
    rewardDesc: [
      say('草丛里果然有宝石。', 'There they are, in the grass.'),
      say('一支崭新的火把！', 'A brand-new torch!'),
    ],
  },
  {
    id: Cell.Traveller,
    question: say('一位旅人迷路了。你愿意帮他吗？', 'A traveller has lost his way. Will you help him?'),
    option: [say('给他指路', 'Show him the way'), say('陪他走一段', 'Walk with him')],
    optionRewards: [[diamonds(10), item(Item.WishStar, 1)], [item(Item.KeyPiece, 2)]],
    rewardDesc: [
      say('他送给你一份小礼物。', 'He leaves you a little present.'),
      say('路上你们捡到了钥匙碎片。', 'On the way you both find pieces of a key.'),
    ],
  },
] as const;

const events = [
  { id: Cell.Chest, type: MagpieEvent.Box, image: 'thing/chest' },
  { id: Cell.LargeChest, type: MagpieEvent.BigBox, image: 'thing/chest' },
  { id: Cell.Shop, type: MagpieEvent.Shop, image: 'icon/shopping-bags', shop },
  { id: Cell.Surprise, type: MagpieEvent.RandomBoxWithLimit, image: 'icon/wrapped-gift' },
  ...luck.map(([id, desc], i) => ({
    id,
    desc,
    type: MagpieEvent.RandEvent,
    image: 'icon/four-leaf-clover',
    buff: [i + 1],
  })),
  ...questions.map((question) => ({ ...question, type: MagpieEvent.Chose, image: 'icon/red-question-mark' })),
  ...chapters.map((chapterId) => ({
    id: Cell.End + chapterId,
    type: MagpieEvent.Chapter,
    chapterId,
    image: 'thing/chest',
    rewards: [item(Item.SummonTicket, 2), item(Item.WishStar, 5)],
  })),
];

// --- the floors of the challenge ---

const floors = range(1, CYCLES).flatMap((cycle) => range(1, FLOORS).map((floor) => [cycle, floor] as const));

/** A boss and one more in front, three behind them. */
const fighters = (cycle: number, floor: number) => [
  bosses[(7 * cycle + floor) % bosses.length],
  front[(floor + cycle) % front.length],
  ...[0, 2, 5].map((step) => back[(floor + step) % back.length]),
];

export default [
  rows(ItemLO, [
    makeItem(
      ...([Item.Apple, 'red_apple', ColorType.EColorTypeGreen] as const),
      ...([say('苹果', 'Apple'), say('在云中寻宝里走一步', 'For one step on the Skyway')] as const),
    ),
    makeItem(
      ...([Item.Seedling, 'seedling', ColorType.EColorTypeGreen] as const),
      ...([say('花苗', 'Seedling'), say('在春日花圃里种一次花', 'For one try in the Garden')] as const),
    ),
  ]),
  // The shop to which the maze leads, for spending the stars that players find there.
  rows(ActivityElementLO, blank(ActivityElementLO), [
    { code: ActivityType.NewMagpie, element: ActivityType.DiamondGifts2 },
  ]),
  rows(NewMagpieEventLO, blank(NewMagpieEventLO), events),
  rows(
    NewMagpieLayerLO,
    chapters.flatMap((chapterId) =>
      range(1, layersOf(chapterId)).map((layerId) => ({ id: 100 * chapterId + layerId, chapterId, layerId })),
    ),
  ),
  rows(
    CreepLO,
    floors.flatMap(([cycle, floor]) =>
      fighters(cycle, floor).map((heroId, i) => ({
        code: creepOf(cycle, floor, i + 1),
        heroId,
        ...creepAt(stageOf(cycle, floor)),
      })),
    ),
  ),
];
