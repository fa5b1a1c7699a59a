import { ActivityElementLO } from '#config/table/activities';
import { ItemLO } from '#config/table/items';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { ColorType } from '#proxy/proto/CommonProto';
import { ItemType, UseType } from '#proxy/proto/PropProto';
import { RING_DICE } from '#rules/activities/diceBoard';
import { blank, rows } from '../format/TableContent';
import { Item, item } from './codes';
import { makeItem } from './makeItem';
import { say } from './say';
import { Way, waysOf } from './ways';

const { EColorTypeBlue: Blue, EColorTypePurple: Purple, EColorTypeOrange: Orange } = ColorType;

/** Items for one attempt at a board each. The adventure's earnings bring them while their activity runs. */
const tries = [
  makeItem(
    Item.LuckyDie,
    'game_die',
    Blue,
    say('骰子', 'Dice'),
    say('在幸运骰子中投掷一次', 'One throw on the dice board'),
  ),
  makeItem(
    Item.Fuel,
    'fuel_pump',
    Blue,
    say('燃料', 'Fuel'),
    say('在幸运赛道中跑一次', 'One run on the race track'),
  ),
  makeItem(
    Item.FlowerToken,
    'tulip',
    Purple,
    say('百花令', 'Flower Token'),
    say('翻开一张锦绣花牌', 'Turns over a flower card'),
  ),
  makeItem(
    Item.BambooToken,
    'seedling',
    Blue,
    say('竹笋令', 'Bamboo Token'),
    say('翻开一张新春竹牌', 'Turns over a bamboo card'),
  ),
  makeItem(
    Item.Rose,
    'rose',
    Purple,
    say('玫瑰', 'Rose'),
    say('送给喜爱的英雄，英雄会回礼', 'Give it to a hero, and get something back'),
  ),
  makeItem(
    Item.Lollipop,
    'lollipop',
    Blue,
    say('棒棒糖', 'Lollipop'),
    say('赠送后提升亲密度', 'Raises affection'),
  ),
  makeItem(
    Item.Tulips,
    'bouquet',
    Purple,
    say('春日花束', 'Spring Flowers'),
    say('赠送后提升亲密度', 'Raises affection'),
  ),
];

/** Presents that heroes give in return for others. */
const presents = [
  makeItem(
    Item.Chocolate,
    'chocolate_bar',
    Purple,
    say('巧克力', 'Chocolate'),
    say('赠送后提升亲密度', 'Raises affection'),
  ),
  makeItem(
    Item.CrystalBall,
    'crystal_ball',
    Orange,
    say('梦幻水晶球', 'Dream Globe'),
    say('赠送后大幅提升亲密度', 'Raises affection a lot'),
  ),
];

const springBag = makeItem(
  Item.SpringBag,
  'red_envelope',
  Orange,
  say('春分福袋', 'Spring Bag'),
  say('打开可获得招募券和许愿星', 'Holds a summoning ticket and wishing stars'),
  {
    type: ItemType.EPropTypeFixedBox,
    useType: UseType.Direct,
    maxUseOnce: 99,
    batchType: 1,
    effect: [item(Item.SummonTicket, 1), item(Item.WishStar, 2)],
  },
);

export default [
  rows(ItemLO, [...tries, ...presents, springBag]),
  waysOf(tries, Way.Finds),
  // The shops to which the dice boards lead, for spending the stars that they bring.
  rows(ActivityElementLO, blank(ActivityElementLO), [
    { code: ActivityType.DiceBoard, element: ActivityType.ExchangeShop },
    { code: RING_DICE, element: ActivityType.DiamondGifts2 },
  ]),
];
