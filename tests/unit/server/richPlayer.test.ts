import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { HangUpLO } from '#config/table/hangUp';
import { HeroLO } from '#config/table/heroes';
import { ItemLO } from '#config/table/items';
import { EntityType } from '#proxy/proto/CommonProto';
import { HeroInfoP_Hero_S2C } from '#proxy/proto/HeroProto';
import {
  GetLoginGameCommonInfo_LoginGame_C2S,
  type GetLoginGameCommonInfoR_LoginGame_S2C,
} from '#proxy/proto/LoginGameProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { ItemType } from '#proxy/proto/PropProto';
import { LogMgr } from '#runtime/LogMgr';
import { countOf, take } from '#server/game/entities';
import { heroInfo } from '#server/game/heroes/hero';
import { heroesOf } from '#server/game/heroes/state';
import { loginInfo } from '#server/game/player/loginInfo';
import { startServer } from '#server/startServer';
import { copyFiles } from '../../../tools/build/files';
import { writeTables } from '../../../tools/build/tables';
import { settings, TestClient } from './TestClient';
import { startTestWorld } from './testWorld';

test('a rich player has everything, and another login adds nothing', async () => {
  LogMgr.enabled = false;
  const data = mkdtempSync(join(tmpdir(), 'rich-'));
  writeTables(join(data, 'tables'));
  copyFiles([join(data, 'tables')], join(data, 'assets'));
  const server = await startServer({ settings, data, site: data, rich: true });
  const client = new TestClient(server.port);
  await client.ask('register', { username: 'anna', password: 'secret' });

  const login = async () => {
    await client.play('anna', 'secret');
    const reply = await client.send(new GetLoginGameCommonInfo_LoginGame_C2S());
    const { playerItem, heroInfo, hangUpSystemInfo } =
      reply as unknown as GetLoginGameCommonInfoR_LoginGame_S2C;
    const heroes = [...(heroInfo?.heroList ?? [])];
    return {
      items: playerItem?.items.length,
      heroes: heroes.length,
      kinds: new Set(heroes.map(({ code }) => HeroLO.get(code)?.subType)).size,
      section: hangUpSystemInfo?.challengeInfo?.sectionId,
    };
  };
  const first = await login();
  const kinds = new Set(HeroLO.store.getValues().flatMap((row) => (row.isShow ? [row.subType] : []))).size;
  const items = ItemLO.store.getValues().filter(({ type }) => type !== ItemType.EPropTypeQuickOutPut).length;
  expect(first).toMatchObject({ items, kinds, section: HangUpLO.store.length });
  expect(await login()).toEqual(first);

  // A second rich player leads another guild.
  await client.ask('register', { username: 'bert', password: 'secret' });
  await client.play('bert', 'secret');
  await client.send(new GetLoginGameCommonInfo_LoginGame_C2S());
  client.socket.close();
  await server.close();
  const { guilds } = JSON.parse(readFileSync(join(data, 'world/3/Guild.json'), 'utf8'));
  const names = Object.values(guilds as Record<string, { name: string }>).map(({ name }) => name);
  expect(new Set(names).size).toBe(names.length);
  rmSync(data, { recursive: true });
});

test('what a rich player has spent comes back at the next login, but not at a reconnect', async () => {
  const testWorld = await startTestWorld();
  testWorld.world.isRich = true;
  const { player } = await testWorld.join('anna');
  const [type, code] = [EntityType.EEntityTypeMoney, Currency.EPropertyTypeGold];
  const all = countOf(player, type, code);
  take(player, [[type, code, 100]]);
  loginInfo(player);
  expect(countOf(player, type, code)).toBe(all - 100);
  await testWorld.join('anna');
  expect(countOf(player, type, code)).toBe(all);
});

test('a rich player’s heroes are shown with all that their owner has been given', async () => {
  const testWorld = await startTestWorld();
  testWorld.world.isRich = true;
  const { player, pushes } = await testWorld.join('anna');
  // The client reads these messages after the login reply.
  const told = pushes.findLast((message) => message instanceof HeroInfoP_Hero_S2C);
  const strengths = Array.from(told?.heroList ?? [], ({ uuid, fightCap }) => [uuid, fightCap]);
  expect(strengths).toEqual(
    heroesOf(player).heroes.map((hero) => [hero.uuid, heroInfo(player, hero).fightCap]),
  );
});
