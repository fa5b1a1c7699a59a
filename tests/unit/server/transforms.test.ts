import '#server/modules/Bag';
import '#server/modules/Hero';
import '#server/modules/Magical';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, beforeEach, expect, it } from 'vitest';
import { HeroArtifactLO } from '#config/table/gear';
import { HeroTransformLO } from '#config/table/heroes';
import { EntityType } from '#proxy/proto/CommonProto';
import { clock } from '#runtime/Clock';
import { readJson } from '#runtime/readJson';
import { entityKinds, give } from '#server/game/entities';
import { TOY } from '#server/game/gear/toys';
import { heroInfo } from '#server/game/heroes/hero';
import { heroesOf } from '#server/game/heroes/state';
import toys from '#server/modules/HeroArtifact';
import transforms from '#server/modules/TransformHero';
import { readGame } from '#tables/check';
import { Item } from '#tables/game/codes';
import { main, preload } from '#tables/index';
import { createTestWorld, type TestPlayer } from './testWorld';

let folder: string;
let testWorld: ReturnType<typeof createTestWorld>;
let anna: TestPlayer;

beforeAll(async () => {
  clock.takeOver();
  readGame(main, preload);
  folder = await mkdtemp(join(tmpdir(), 'transforms-'));
  testWorld = createTestWorld(folder);
});
afterAll(async () => {
  await testWorld.close();
  await rm(folder, { recursive: true, force: true });
});
let accounts = 0;
beforeEach(async () => {
  anna = await testWorld.join(`anna${accounts++}`);
});

const held = (code: Item) => entityKinds[EntityType.EEntityTypeItem]?.count?.(anna.player, code);
const bring = (code: Item, num: number) => give(anna.player, [[EntityType.EEntityTypeItem, code, num]]);

it('toys with all stars can be transformed, which makes their hero stronger', async () => {
  const [hero] = heroesOf(anna.player).heroes;
  const rows = HeroArtifactLO.store.getValues();
  const [plain, full] = [rows.find(({ nextCode }) => nextCode), rows.find(({ nextCode }) => !nextCode)];
  give(anna.player, [
    [TOY, plain?.code ?? 0, 1],
    [TOY, full?.code ?? 0, 1],
  ]);
  const [simple, best] = [...(await anna.ask(toys, 'GetHeroArtifactInfo')).artifactList];
  await anna.ask(toys, 'HeroArtifactPutOn', { uuid: best.uuid, heroUuid: hero.uuid });
  const strength = () => Number(heroInfo(anna.player, hero).fightCap);
  const before = strength();
  const change = ({ uuid }: { uuid: string }) => anna.ask(toys, 'HeroArtifactTransform', { uuid });
  await expect(change(best)).rejects.toThrow();
  bring(Item.TransformDust, 1000);
  await expect(change(simple)).rejects.toThrow();
  for (let level = 1; level <= 10; level++) {
    expect([...(await change(best)).artifactList]).toMatchObject([{ uuid: best.uuid, level }]);
  }
  await expect(change(best)).rejects.toThrow();
  expect(strength()).toBeGreaterThan(before);
});

it('a hero gets its new form after a waiting time, and a talent with each blue star', async () => {
  const [hero, other] = heroesOf(anna.player).heroes;
  const { code } = HeroTransformLO.get(0) ?? { code: 0 };
  const start = (uuid: string) => anna.ask(transforms, 'StartTransform', { uuid });
  await expect(start(hero.uuid)).rejects.toThrow();
  hero.code = other.code = code;
  const before = Number(heroInfo(anna.player, hero).fightCap);
  expect((await start(hero.uuid)).info).toMatchObject({ uuid: hero.uuid });
  await expect(start(other.uuid)).rejects.toThrow();
  bring(Item.TransformDust, 10_000);
  bring(Item.Hourglass, 5);
  const finish = () => anna.ask(transforms, 'FinishTransform');
  await expect(finish()).rejects.toThrow();
  const hurry = (num: number) => anna.ask(transforms, 'ReduceTransformTime', { code: Item.Hourglass, num });
  // Ten minutes are left: one hourglass is more than enough.
  await hurry(2);
  await hurry(1);
  expect(held(Item.Hourglass)).toBe(4);
  expect((await finish()).transformHero).toMatchObject({ uuid: hero.uuid, transformLevel: 1 });
  expect(Number(heroInfo(anna.player, hero).fightCap)).toBeGreaterThan(before);

  hero.transform = { level: 5, talents: [] };
  await start(hero.uuid);
  await anna.ask(transforms, 'ReduceTransformTimeByAD');
  await clock.advance(30 * 60_000);
  await expect(finish()).rejects.toThrow();
  // The sixth level takes shards of the hero, too.
  give(anna.player, readJson(HeroTransformLO.get(6)?.costs));
  const { transformHero } = await finish();
  const [first, second] = [...(transformHero?.transformPoolList ?? [])];
  const choose = (buff: number) => anna.ask(transforms, 'ChooseTransformBuff', { uuid: hero.uuid, buff });
  await expect(choose(1)).rejects.toThrow();
  expect((await choose(first)).transformHero).toMatchObject({ transformPoolList: { length: 0 } });
  await expect(choose(second)).rejects.toThrow();
  const { skillList, transformBuffList } = heroInfo(anna.player, hero);
  expect([transformBuffList, JSON.stringify(skillList)]).toEqual([
    [first],
    expect.stringContaining(`${first}`),
  ]);
});

it('a transformation can be finished when the client shows its end, which may be a second early', async () => {
  const [hero] = heroesOf(anna.player).heroes;
  hero.code = HeroTransformLO.get(0)?.code ?? 0;
  bring(Item.TransformDust, 10_000);
  const { info } = await anna.ask(transforms, 'StartTransform', { uuid: hero.uuid });
  await clock.advance(((info?.endDt ?? 0) - anna.player.world.now - 1) * 1000);
  expect((await anna.ask(transforms, 'FinishTransform')).transformHero).toMatchObject({ transformLevel: 1 });
});
