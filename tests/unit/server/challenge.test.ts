import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { CreepLO } from '#config/table/CreepLO';
import { BattleSide, BattleType, FighterKind, SBattleInfoP_Battle_S2C } from '#proxy/proto/BattleProto';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { challenge } from '#server/game/battles/challenge';
import { enemyTeam, hurt, livesAfter } from '#server/game/battles/teams';
import { type Amount, give } from '#server/game/entities';
import { changeFeatureTeam } from '#server/game/heroes/featureTeams';
import { heroesOf } from '#server/game/heroes/state';
import { teamStrength } from '#server/game/heroes/strength';
import { publicCard } from '#server/game/people/publicCards';
import { personTeam } from '#server/game/people/team';
import { giveTeam } from './giveTeam';
import '#server/modules/Bag';
import '#server/modules/PlayerInfo';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { createTestWorld, type TestPlayer } from './testWorld';

const folder = mkdtempSync(join(tmpdir(), 'challenge-'));
let testWorld: ReturnType<typeof createTestWorld>;
let anna: TestPlayer;
let creeps: number[];

beforeAll(async () => {
  readGame(main, preload);
  // The weakest have the lowest codes.
  creeps = CreepLO.store
    .getKeys()
    .toSorted((a, b) => a - b)
    .slice(0, 10);
  testWorld = createTestWorld(folder);
  anna = await testWorld.join('anna');
  giveTeam(anna.player, 30);
});
afterAll(async () => {
  await testWorld.close();
  rmSync(folder, { recursive: true });
});

it('the message of a battle has its rewards, stars and damage', () => {
  const type = BattleType.EBattleTypeDailyFortress;
  const [usual, extra]: Amount[] = [
    [EntityType.EEntityTypeMoney, 2, 300],
    [EntityType.EEntityTypeMoney, 1, 50],
  ];
  const enemies = enemyTeam({ creep2: [creeps[0]], creep6: [creeps[1], 1] } as never);
  const lives = enemies.entities.reduce((sum, { life }) => sum + life, 0);
  challenge(anna.player, { type, enemies }, (isWon) =>
    isWon ? { clientReward: give(anna.player, [usual, extra]), extRewards: [extra], star: 3 } : undefined,
  );
  const message = anna.pushes.findLast((one) => one instanceof SBattleInfoP_Battle_S2C);
  expect([...(message?.clientReward?.money ?? [])].map(({ num }) => num)).toEqual([300, 50]);
  expect([...(message?.extRewards?.rewards ?? [])]).toMatchObject([{ code: 1, num: 50 }]);
  expect([message?.star, message?.hurt]).toEqual([3, lives]);
  expect(message?.teams[1].entities.map(({ entityId, type }) => [entityId, type])).toEqual([
    [2102, FighterKind.Creep],
    [2106, FighterKind.Boss],
  ]);
});

it('a team is shown with its own power, in a fight and before it', () => {
  const { player } = anna;
  const [hero] = heroesOf(player).heroes;
  const feature = Feature.Champion;
  const { teamInfo } = changeFeatureTeam(player, feature, [{ uuid: hero.uuid, pos: 1 }]);
  expect(teamInfo.fightCap).toBeLessThan(teamStrength(player));
  const shownFor = (which?: Feature) => [
    personTeam(BattleSide.EBattleSideAttack, player, which).baseInfo?.fightCap,
    publicCard(player, which).baseInfo?.fightCap,
  ];
  expect(shownFor(feature)).toEqual([teamInfo.fightCap, teamInfo.fightCap]);
  expect(shownFor()).toEqual([teamStrength(player), teamStrength(player)]);
});

it('lives that are left after a fight can be used in the next one', () => {
  const row = { creeps: creeps.map((creep) => [creep, 0]) } as never;
  const type = BattleType.EBattleTypeCanyon;
  const tired = { 1: 900, 2: 0, 3: 900, 4: 0, 5: 0 };
  const team = hurt(personTeam(BattleSide.EBattleSideAttack, anna.player), tired);
  const record = challenge(anna.player, { type, team, enemies: enemyTeam(row), maxRound: 1 });
  const left = livesAfter(record, BattleSide.EBattleSideDefence);
  const next = hurt(enemyTeam(row), left);
  const standing = Object.entries(left).filter(([, life]) => life > 0);
  expect(standing.length).toBeLessThan(10);
  expect(next.entities.map(({ entityId, life }) => [entityId - 2100, life])).toEqual(
    standing.map(([place, life]) => [Number(place), life]),
  );
  const message = anna.pushes.findLast((one) => one instanceof SBattleInfoP_Battle_S2C);
  expect(message?.teams[0].entities.map(({ entityId, life }) => [entityId, life])).toEqual([
    [1101, 900],
    [1103, 900],
  ]);
});
