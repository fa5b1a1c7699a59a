import { beforeEach, expect, it } from 'vitest';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { clock } from '#runtime/Clock';
import { adventureOf } from '#server/game/adventure/state';
import server from '#server/modules/Activity';
import { diamonds, Item, item } from '#tables/game/codes';
import { Participant } from './Participant';

const { NewMagpie, IWD_LightGrid, ExtremeBattle, DiceBoard, Turntable, FlopGame } = ActivityType;
const { IWD_IntimacyGift, ValentineSendFlowers } = ActivityType;
const boards = [
  ...[NewMagpie, IWD_LightGrid, ExtremeBattle, DiceBoard, Turntable, FlopGame],
  ...[IWD_IntimacyGift, ValentineSendFlowers],
];
let bella: Participant;

beforeEach(async () => {
  bella = await Participant.of(boards);
  const tries = [
    ...[Item.Apple, Item.Seedling, Item.LuckyDie, Item.Fuel, Item.FlowerToken, Item.BambooToken],
    ...[Item.CrystalBall, Item.Rose],
  ];
  bella.receive(diamonds(1e6), ...tries.map((code) => item(code, 1000)));
  // The first requests of a client lay out some of the boards.
  await bella.ask(server, 'GetActivityList');
  await bella.ask(server, 'GetCommonActivityInfoList', { codes: boards });
});

/** Everything that the server stores of Bella's account. */
const storedState = () => JSON.stringify(bella.player.account.record);
const operate = (code: number, jsonArgs: string) =>
  bella.ask(server, 'DoCommonOperation', { code, jsonArgs });
const claim = (code: number, jsonArgs: string) => bella.ask(server, 'GetCommonReward', { code, jsonArgs });

const wrongNumbers = ['-1', '0.5', '1e300', '9007199254740993', '"x"', '{}', '[1,2]'];
const numbers = [...wrongNumbers, '99'];
const hero = async () => (await bella.stateOf(ValentineSendFlowers)).ranks[0][0];

it.each<[what: string, code: number, lies: readonly string[]]>([
  ['steps', NewMagpie, [...numbers.map((num) => `{"id":1,"num":${num}}`), '{"id":1}', '{"id":4}']],
  ['goods where no shop is', NewMagpie, [...numbers, '1'].map((info) => `{"id":3,"num":1,"info":${info}}`)],
  ['a chapter too early, an answer without a question', NewMagpie, ['{"id":2}', '{"id":6,"num":1}']],
  ['seedlings', IWD_LightGrid, [...numbers.map((times) => `{"id":1,"times":${times}}`), '{"id":2}']],
  ['throws', DiceBoard, [...numbers.map((times) => `{"times":${times}}`), '{"times":0}', '{}']],
  ['runs', Turntable, [...numbers.map((times) => `{"times":${times}}`), '{"times":0}', '{}']],
  ['cards', FlopGame, [...numbers, '110'].map((num) => `{"actionType":3,"id":2,"num":${num}}`)],
  [
    'a card of the other deck, a round too early',
    FlopGame,
    ['{"actionType":3,"id":1,"num":101}', '{"actionType":1,"id":2}'],
  ],
  ['friends', IWD_IntimacyGift, numbers.map((id) => `{"id":${id},"itemId":${Item.CrystalBall}}`)],
  ['heroes', ValentineSendFlowers, numbers.map((id) => `{"id":${id},"num":1}`)],
])('wrong requests are refused and change nothing: %s', async (_, code, lies) => {
  const before = storedState();
  for (const lie of [...lies, '{', '"__proto__"', '{"id":"__proto__"}']) {
    await expect(operate(code, lie), lie).rejects.toThrow();
  }
  for (const lie of ['', '{"id":1}', '{"id":-1}', '{"id":1e300,"target":1e300}']) {
    await expect(claim(code, lie), lie).rejects.toThrow();
  }
  expect(storedState()).toBe(before);
});

it('flowers are given in whole numbers, and no more than the player has', async () => {
  const id = await hero();
  const before = storedState();
  for (const num of [...wrongNumbers, '0', '1001', '100000']) {
    await expect(operate(ValentineSendFlowers, `{"id":${id},"num":${num}}`), num).rejects.toThrow();
  }
  expect(storedState()).toBe(before);
});

it('boards are locked before their stage of the adventure', async () => {
  adventureOf(bella.player).record = 39;
  for (const [code, args] of [
    [NewMagpie, '{"id":1,"num":4}'],
    [IWD_LightGrid, '{"id":1,"times":1}'],
    [ExtremeBattle, ''],
  ] as const) {
    await expect(operate(code, args)).rejects.toThrow();
  }
  adventureOf(bella.player).record = 40;
  await clock.advance(1000);
  await operate(NewMagpie, '{"id":1,"num":4}');
});
