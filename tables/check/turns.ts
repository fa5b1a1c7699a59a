import { ActivityType } from '#proxy/proto/ActivityProto';
import { CARDS, cardDecks, Deck, deckOf, keyOf, requestOf } from '#rules/activities/cardDecks';
import { thingOfContest } from '#rules/activities/contest';
import { RING_DICE } from '#rules/activities/diceBoard';
import { EatingDeed } from '#rules/activities/eating';
import { exchange } from '#rules/activities/exchange';
import { flowers } from '#rules/activities/flowers';
import { intimacy } from '#rules/activities/intimacy';
import { JarDeed, jars } from '#rules/activities/jars';
import { lightGrid } from '#rules/activities/lightGrid';
import { maze } from '#rules/activities/maze';
import { levelsOf, pairsOf, SnowDeed, snowField } from '#rules/activities/snowField';
import { Item } from '../game/codes';

/**
 * The next turn of a simulated player at a board, by its state and configuration: requests, of which the first that the
 * player can pay for is sent.
 */
type Turn = (state: unknown, config: unknown) => readonly object[];

const single: Turn = () => [{ times: 1 }];
const spend: Turn = () => [{ num: 1 }];
const eat =
  (itemCode: Item): Turn =>
  () => [{ operType: EatingDeed.Eat, itemCode, num: 1 }];

/** The result of a beginner's best run out of five. The server refuses a second one right after it. */
const run: Turn = () => [{ grade: 19 }];

/** Number of the first big prize in each kind of layer. */
const FIRST_BIG_PRIZE = 201;
const knock: Turn = (state) => {
  const { bigReward, poollayerK: type, zMap } = jars.data(state);
  if (bigReward.targeted) return [{ id: JarDeed.Descend }];
  if (!bigReward.code)
    return [FIRST_BIG_PRIZE, FIRST_BIG_PRIZE + 1, FIRST_BIG_PRIZE + 5].map((prize) => ({
      id: JarDeed.Choose,
      type,
      code: type * 1000 + prize,
    }));
  return [{ id: JarDeed.Break, args: zMap.indexOf(0) + 1 }];
};

/** Buys goods that cost only wishing stars. */
const trade: Turn = (_, config) =>
  exchange
    .config(config)
    .filter(({ price }) => price.every(([, code, num]) => code === Item.WishStar && num > 0))
    .map(({ code }) => ({ id: code, num: 1 }));

/** Whether a cell of the maze asks a question. */
const isQuestion = (cell = 0) => cell > 10 && cell < 20;

export const turns: Readonly<Partial<Record<number, Turn>>> = {
  [ActivityType.ExchangeShop]: trade,
  [ActivityType.Act3028]: trade,
  [ActivityType.LanternFestivalEnvoy]: trade,
  [ActivityType.HalloweenExchangeShop]: trade,
  // The reward for summoning heroes, once.
  [ActivityType.ConsumerReward]: () => [{ id: 2 }],
  [ActivityType.UltimateJump]: run,
  [ActivityType.BirdieJump]: run,
  [ActivityType.FairyFlying]: run,
  [ActivityType.Activity6017]: run,
  [ActivityType.DiceBoard]: single,
  [RING_DICE]: single,
  [ActivityType.Turntable]: single,
  [ActivityType.MoonCakeEating]: eat(Item.MoonCake),
  [ActivityType.TangYuanEating]: eat(Item.SweetDumpling),
  [thingOfContest(ActivityType.ResourceRanking)]: spend,
  [thingOfContest(ActivityType.ThanksgivingFeast)]: spend,
  [ActivityType.NanGuaDeng]: knock,
  [ActivityType.LanternKnockCan]: knock,
  [ActivityType.ValentineSendFlowers]: (state) => [{ id: flowers.data(state).ranks[0].hero, num: 1 }],
  [ActivityType.IWD_LightGrid]: (state, config) => {
    const { beds } = lightGrid.config(config);
    return [lightGrid.data(state).lightGrids.length < beds ** 2 ? { id: 1, times: 1 } : { id: 2 }];
  },
  [ActivityType.NewMagpie]: (state) => {
    const { curLayer, nextLayer, grid, option } = maze.data(state);
    if (isQuestion(curLayer[grid - 1]?.event) && !option) return [{ id: 6, num: 1 }];
    const { key: num } = nextLayer[grid - 1] ?? nextLayer[0] ?? {};
    return [num ? { id: 1, num } : { id: 2 }];
  },
  [ActivityType.FlopGame]: (state) =>
    [Deck.Flowers, Deck.Bamboo].map((deck) => {
      const open = cardDecks.data(state).recordList.filter(({ key }) => deckOf(key) === deck);
      const isDone = open.some(({ card }) => card === CARDS);
      const id = requestOf(deck);
      return isDone ? { id, actionType: 1 } : { id, actionType: 3, num: keyOf(deck, open.length + 1) };
    }),
  [ActivityType.SnowmanMerge]: (state, config) => {
    const data = snowField.data(state);
    const { wanted, size } = snowField.config(config).fields[data.placeLevel - 1];
    const [rows, columns] = size;
    const levels = levelsOf(data, rows * columns);
    const [pair] = pairsOf(levels, wanted);
    if (pair) return [{ id: SnowDeed.Merge, info: pair.map((place) => place + 1) }];
    return [{ id: SnowDeed.Plant, info: [levels.indexOf(0) + 1] }];
  },
  [ActivityType.IWD_IntimacyGift]: (state, config) => {
    const [{ stages, presents }] = intimacy.config(config);
    const last = stages.at(-1)?.intimacy ?? 0;
    const friends = intimacy.data(state);
    const { id } = friends.find((friend) => friend.intimacy < last) ?? friends[0];
    // The other things that could be given are worth more elsewhere.
    return presents.slice(0, 4).map(({ thing: [, itemId] }) => ({ id, itemId }));
  },
};
