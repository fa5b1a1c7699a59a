import { beforeEach, expect, it } from 'vitest';
import type { EntityType } from '#proxy/proto/CommonProto';
import { FishingGear } from '#proxy/proto/FishingProto';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds, give } from '#server/game/entities';
import { fishingOf, kindsOf } from '#server/game/fishing/angler';
import { fishAt, hook } from '#server/game/fishing/samples';
import fishing from '#server/modules/Fishing';
import { diamonds, fishCoins, Item, item } from '#tables/game/codes';
import { startTestWorld, type TestPlayer } from './testWorld';

const [CRUCIAN, KOI] = [160_000_101, 160_000_107];
const refused = expect.objectContaining({ code: expect.any(Number) });
const purse = [diamonds(5000), fishCoins(5000), item(Item.GearStone, 500), item(Item.TackleWax, 50)];
let anna: TestPlayer;

/** Everything that fishing requests could change. */
const state = () =>
  JSON.stringify([
    fishingOf(anna.player),
    ...purse.map(([type, code]) => entityKinds[type as EntityType]?.count?.(anna.player, code)),
  ]);

async function expectRefusals(
  requests: readonly (readonly [name: string, values?: object])[],
): Promise<void> {
  const before = state();
  for (const [name, values] of requests) {
    const words = `${name} ${JSON.stringify(values)}`;
    await expect(anna.ask(fishing, name as never, values as never), words).rejects.toEqual(refused);
    expect(state(), words).toBe(before);
  }
}

beforeEach(async () => {
  const testWorld = await startTestWorld();
  anna = await testWorld.join('anna');
  adventureOf(anna.player).record = 100;
  give(anna.player, purse);
  await anna.ask(fishing, 'GetFishingSystemInfo');
});

it('impossible numbers are refused, and so is fishing before the pond is open', async () => {
  const numbers = [0, -1, 0.5, 99, 2 ** 32 - 1];
  await expectRefusals(
    numbers.flatMap((code) => [
      ...([
        ['UseBait', { code }],
        ['FishingToGround', { code }],
        ['ActiveHandBook', { code }],
      ] as const),
      ...([
        ['FishingEquipUpGrade', { code }],
        ['FishingEquipRefreshAttr', { code }],
      ] as const),
      ...([
        ['FishingEquipSaveAttr', { code }],
        ['GetHandbookTargetReward', { chapterId: code }],
      ] as const),
    ]),
  );
  adventureOf(anna.player).record = 1;
  await expectRefusals([['Fishing']]);
});

it('nothing is paid twice, for an unknown fish, or beyond the last level', async () => {
  const { player } = anna;
  hook(player, CRUCIAN);
  const uuid = fishingOf(player).fish?.uuid;
  await anna.ask(fishing, 'SellFish', { uuid });
  await expectRefusals([
    ['SellFish', { uuid }],
    ['SellFish'],
    ['SellFish', { uuid: 'of another' }],
    ['PlaceFish'],
  ]);
  hook(player, KOI);
  await expectRefusals([['SellFish', { uuid: fishingOf(player).fish?.uuid }], ['Fishing']]);

  const history = Object.fromEntries(kindsOf(1).map((code) => [code, { num: 1, maxSize: 1 }]));
  const gear = { [FishingGear.Rod]: { level: 20, refined: [], offered: [], hasRecord: true } };
  fishAt(player, { history, gear, tankLevel: 10, level: 50, exp: 1e6 });
  await anna.ask(fishing, 'ActiveHandBook', { code: 101 });
  await anna.ask(fishing, 'GetHandbookTargetReward', { chapterId: 1 });
  await expectRefusals([
    ...([
      ['ActiveHandBook', { code: 101 }],
      ['GetHandbookTargetReward', { chapterId: 1 }],
    ] as const),
    ...([['UpLevel'], ['UpgradeFishingLevel'], ['FishingEquipUpGrade', { code: FishingGear.Rod }]] as const),
  ]);
});
