import '#module/bag/ItemDataLoader';
import '#module/common/entites/loader/CurrencyDataLoader';
import { beforeEach, expect, it } from 'vitest';
import type { Triple } from '#config/column/columns';
import { DailyTaskBoxRewardLO, TaskLO } from '#config/table/tasks';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { MailType } from '#proxy/proto/MailProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { TaskType } from '#proxy/proto/TaskProto';
import { activities, goodsOf } from '#server/game/activities/activity';
import { dueOf, joinRun } from '#server/game/activities/acts';
import { adventureOf } from '#server/game/adventure/state';
import { amountsOf, give } from '#server/game/entities';
import { rankReward } from '#server/game/rankings/rankRewards';
import { deliverGoods } from '#server/game/recharge/deliver';
import { goodsFor } from '#server/game/recharge/shelf';
import { setDeed } from '#server/game/tasks/deeds';
import { lettersOf, sendMail } from '#server/game/world/index';
import { giftCodeActions } from '#server/http/GiftCodes';
import bag from '#server/modules/Bag';
import mail from '#server/modules/Mail';
import tasks from '#server/modules/Task';
import { growing, Item, item, share } from '#tables/game/codes';
import { Participant } from './Participant';

let carla: Participant;
beforeEach(async () => {
  carla = await Participant.of(['ExperienceWarOrder', 'ExchangeShop', 'NoRechargeGift', 'Turntable']);
  EntityDataLoader.stage = () => adventureOf(carla.player).record;
});

it('an amount that depends on the stage is given as shown, also if the player has reached other stages since', () => {
  const [type, code, num] = share(150, Item.Honey);
  const shown = EntityDataLoader.Ins.getDataLoader({ type, code, num });
  const amounts = [0, 6, 45, 120, 300].map((stage) => {
    adventureOf(carla.player).record = stage;
    const [given] = give(carla.player, [[type, code, num]]).items;
    expect(given).toMatchObject({ code: Item.Honey, num: shown?.num });
    return given.num;
  });
  expect(amounts).toEqual([53, 285, 9150, 36000, 195000]);
});

it('a claimed letter keeps showing the amounts that it gave', async () => {
  adventureOf(carla.player).record = 6;
  sendMail(carla.player, MailType.EMailTypeReward, [share(150, Item.Honey)]);
  const { uuid } = lettersOf(carla.player, carla.player.id).at(-1)!;
  const { clientReward } = await carla.ask(mail, 'ReadMail', { uuid });
  const given = clientReward?.items.get(0)?.num;
  adventureOf(carla.player).record = 120;
  const letter = [...(await carla.ask(mail, 'GetMailList')).mailList].find((each) => each.uuid === uuid);
  expect(JSON.parse(letter?.attachs ?? '')).toEqual([item(Item.Honey, given ?? 0)]);
});

it.each([
  // Stages give horns from 6 on, and rivets only up to 280.
  [Item.Horn, 1, 6],
  [Item.Rivet, 340, 280],
])('a share of item %i at stage %i is as large as at stage %i', (thing, stage, nearest) => {
  const at = (record: number) => {
    adventureOf(carla.player).record = record;
    return give(carla.player, [share(1000, thing)]).items.get(0)?.num;
  };
  expect(at(stage)).toBe(at(nearest));
  expect(at(stage)).toBeGreaterThan(10);
});

const dueIn = (code: number): Triple[] => {
  const [activity, act] = [activities.get(code), joinRun(carla.player, code)];
  return activity && act ? dueOf(activity, act).flatMap(([, gift]) => gift) : [];
};
const configOf = <T>(code: number) => activities.get(code)?.config as T;
async function readLetter(): Promise<Triple[]> {
  const { uuid = '', amounts = [] } = lettersOf(carla.player, carla.player.id).at(-1) ?? {};
  await carla.ask(mail, 'ReadMail', { uuid });
  return [...amounts];
}

/** Each function claims one kind of reward, and returns its amounts as the screens know them. */
const presents: Readonly<Record<string, () => Promise<readonly Triple[]>>> = {
  async errands() {
    const type = TaskType.Daily;
    const { tasks: list } = await carla.ask(tasks, 'GetTaskInfo', { type });
    for (const { code } of list) setDeed(carla.player, TaskLO.get(code)?.subType ?? 0, 1000);
    const { tasks: done } = await carla.ask(tasks, 'GetTaskAllReward', { type });
    const [{ progress, rewards }] = DailyTaskBoxRewardLO.store;
    await carla.ask(tasks, 'ReceieveDailyTaskBoxReward', { pros: [progress] });
    return [...done].flatMap(({ code }) => amountsOf(TaskLO.get(code)?.rewards)).concat(amountsOf(rewards));
  },
  async 'sign-in'() {
    const code = ActivityType.DailySignIn;
    for (let day = 1; day < 5; day++) {
      carla.player.world.skipDay();
      await carla.stateOf(code);
    }
    const gifts = dueIn(code);
    await carla.claim(code, { codeList: [1, 2, 3, 4, 5] });
    return gifts;
  },
  async pass() {
    const code = ActivityType.ExperienceWarOrder;
    joinRun(carla.player, code)?.buy(1);
    const gifts = dueIn(code);
    await carla.claim(code);
    return gifts;
  },
  async pack() {
    const code = ActivityType.NoRechargeGift;
    const goods = goodsFor(carla.player).find(({ id }) => id === goodsOf(code, 1));
    const offer = { activity: code };
    if (goods) deliverGoods(carla.player, goods, offer);
    return configOf<[[number, number, Triple[]]]>(code)[0][2];
  },
  async shop() {
    const code = ActivityType.ExchangeShop;
    carla.receive(item(Item.WishStar, 100));
    await carla.operate(code, { id: 3, num: 1 });
    await carla.operate(code, { id: 4, num: 1 });
    const [, , ...sold] = configOf<(readonly [number, Triple[]])[]>(code);
    return sold.flatMap(([, gives]) => gives);
  },
  async letter() {
    await carla.ask(mail, 'GetMailList');
    return readLetter();
  },
  async ranking() {
    const gifts = rankReward(RankingType.RankingTypeSeasonArenaWeek, 3);
    sendMail(carla.player, MailType.EMailTypeSeasonArenaSeasonRank, gifts, [3]);
    return readLetter();
  },
  async code() {
    const { answer } = giftCodeActions(carla.player.world).get_code;
    const query = new Map([
      ['player_id', `${carla.player.id}`],
      ['code_id', 'MOONCAKE'],
    ]);
    expect(await answer(query, {} as never)).toEqual({ success: 1 });
    return readLetter();
  },
  async board() {
    const code = ActivityType.Turntable;
    carla.receive(item(Item.Fuel, 10));
    const { info } = await carla.operate(code, { times: 10 });
    const [, cells] = configOf<[unknown, (readonly [number, number, Triple[]])[]]>(code);
    return info.bingo.flatMap((cell: number) => cells[cell - 1][2]);
  },
  async box() {
    carla.receive(item(Item.ChoiceBox, 2));
    const [type, chosen, num] = share(500, Item.SummonerFeather);
    await carla.ask(bag, 'UseProp', { code: Item.ChoiceBox, num: 2, id: chosen });
    return [[type, chosen, num]];
  },
};

it.each(Object.keys(presents).flatMap((kind) => [20, 120, 300].map((stage) => [kind, stage] as const)))(
  '%s: at stage %i the player gets the amounts that the screens show',
  async (kind, stage) => {
    adventureOf(carla.player).record = stage;
    const held = () => growing.map((thing) => carla.count(thing));
    const before = held();
    const promised = (await presents[kind]()).flatMap(
      ([type, code, num]) => EntityDataLoader.Ins.getDataLoader({ type, code, num }) ?? [],
    );
    const sums = growing.map(([, code]) =>
      promised.reduce((sum, thing) => sum + (thing.code === code ? thing.num : 0), 0),
    );
    expect(Math.max(...sums)).toBeGreaterThan(stage);
    expect(held().map((num, place) => num - before[place])).toEqual(sums);
  },
);
