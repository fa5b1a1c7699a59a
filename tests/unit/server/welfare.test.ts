import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { clock } from '#framework/runtime/Clock';
import { EActivityType_Activity_Enum as Type } from '#proxy/proto/ActivityProto';
import { TaskSubType_Task_Enum as Deed } from '#proxy/proto/TaskProto';
import { turnedOn } from '#server/game/activities/turnedOn';
import { own as adventureOf } from '#server/game/adventure/state';
import { countDeed } from '#server/game/deeds';
import server from '#server/modules/Activity';
import { type Villager, village } from './village';
import '#server/modules/Bag';
import '#server/modules/PlayerInfo';

const DAY = 86_400_000;
const folder = mkdtempSync(join(tmpdir(), 'welfare-'));
const { join: enter, close } = village(folder);
let carla: Villager;

beforeAll(async () => {
  clock.takeOver(Date.UTC(2026, 0, 5, 4));
  for (const code of [Type.FirstRecharge, Type.RechargeTargetDay, Type.ConsumerReward])
    turnedOn.add(String(code));
  carla = await enter('carla');
  adventureOf(carla.player).record = 100;
});
afterAll(async () => {
  turnedOn.clear();
  await close();
  rmSync(folder, { recursive: true });
});

const infoOf = async (code: number) => {
  const { infos } = await carla.ask(server, 'GetCommonActivityInfoList', { codes: [code] });
  return [...infos].map(({ info }) => JSON.parse(info))[0];
};
const ask = (name: 'GetCommonReward' | 'DoCommonOperation', code: number, args: object) =>
  carla.ask(server, name, { code, jsonArgs: JSON.stringify(args) });

it('thanks for what was paid, a day at a time and one sum at a time', async () => {
  const code = Type.FirstRecharge;
  await infoOf(code);
  countDeed(carla.player, Deed.RechargeMoney, 36);
  expect(await infoOf(code)).toMatchObject({
    key: 36,
    rechargeTargeted: [
      [6, 1],
      [30, 1],
    ],
  });
  await ask('GetCommonReward', code, { id: 0, level: 6 });
  expect((await infoOf(code)).rewardTargeted).toEqual([1]);
  await expect(ask('GetCommonReward', code, { id: 0, level: 6 })).rejects.toThrow();
  await expect(ask('GetCommonReward', code, { id: 5 }), 'tomorrow').rejects.toThrow();
  await clock.advance(DAY);
  await ask('GetCommonReward', code, { id: 5 });
  expect((await infoOf(code)).rewardTargeted).toEqual([1, 5]);
});

it('counts the days on which something was paid', async () => {
  const code = Type.RechargeTargetDay;
  const { day } = await infoOf(code);
  countDeed(carla.player, Deed.RechargeMoney, 6);
  countDeed(carla.player, Deed.RechargeMoney, 6);
  expect((await infoOf(code)).day).toBe(day + 1);
  await infoOf(code);
  await clock.advance(DAY);
  expect((await infoOf(code)).day).toBe(day + 1);
});

it('keeps to the bounty that was chosen, and counts from then on', async () => {
  const code = Type.ConsumerReward;
  await infoOf(code);
  countDeed(carla.player, Deed.HighGashaponTimes, 100);
  await expect(ask('GetCommonReward', code, { code: 0 }), 'none was chosen').rejects.toThrow();
  await ask('DoCommonOperation', code, { id: 2 });
  await expect(ask('DoCommonOperation', code, { id: 1 })).rejects.toThrow();
  expect(await infoOf(code)).toMatchObject({ consumerRewardType: 2, totalGrade: 0 });
  countDeed(carla.player, Deed.HighGashaponTimes, 30 * 5 + 5);
  for (let gift = 0; gift < 15; gift++) await ask('GetCommonReward', code, { code: 0 });
  expect(await infoOf(code)).toMatchObject({ roundNum: 5 });
  await expect(ask('GetCommonReward', code, { code: 0 }), 'all rounds are done').rejects.toThrow();
});

it('gives nothing for a phone that nobody has bound', async () => {
  const code = Type.UserNameRecharge;
  await expect(ask('GetCommonReward', code, { code: 1, num: 1 })).rejects.toThrow();
  carla.player.account.record.phone = '13800000000';
  await ask('GetCommonReward', code, { code: 1, num: 1 });
  await expect(ask('GetCommonReward', code, { code: 1, num: 1 })).rejects.toThrow();
});
