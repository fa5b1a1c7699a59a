import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, afterEach, beforeAll, beforeEach, expect, it } from 'vitest';
import { HangUpCreepLO, HangUpLO } from '#config/table/hangUp';
import type { SBattleRound_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import {
  BattleSide,
  BattleType,
  FighterKind,
  SBattleInfoP_Battle_S2C,
  SBattleResultP_Battle_S2C,
} from '#proxy/proto/BattleProto';
import { Fight, fighterOf, seedOf } from '#rules/fight/index';
import { newBattle, offerBattle, workOut } from '#server/game/battles/battles';
import { delivery } from '#server/game/battles/delivery';
import { enemyTeam } from '#server/game/battles/teams';
import { heroesOf } from '#server/game/heroes/state';
import { personTeam } from '#server/game/people/index';
import battle from '#server/modules/Battle';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { giveTeam } from './giveTeam';
import { createTestWorld, type TestPlayer } from './testWorld';

const usual = { ...delivery };
const folder = mkdtempSync(join(tmpdir(), 'battles-'));
let testWorld: ReturnType<typeof createTestWorld>;
let anna: TestPlayer;
let pushes: object[];

beforeAll(() => readGame(main, preload));
beforeEach(async () => {
  testWorld = createTestWorld(folder);
  anna = await testWorld.join('anna');
  ({ pushes } = anna);
  giveTeam(anna.player, 10);
});
afterEach(async () => {
  Object.assign(delivery, usual);
  await testWorld.close();
});
afterAll(() => rmSync(folder, { recursive: true }));

/** The last battle, with all rounds that were pushed for it. */
function arrived(): { info: SBattleInfoP_Battle_S2C; rounds: SBattleRound_BattleDef_S2C[] } {
  const info = pushes.findLast((message) => message instanceof SBattleInfoP_Battle_S2C);
  if (!info?.battleInfo) throw new Error('No battle has come');
  const { uuid, rounds } = info.battleInfo;
  const later = pushes.flatMap((message) =>
    message instanceof SBattleResultP_Battle_S2C && message.battleInfo?.uuid === uuid
      ? [...message.battleInfo.rounds]
      : [],
  );
  return { info, rounds: [...rounds, ...later] };
}

const resultsIn = (round: SBattleRound_BattleDef_S2C) => [
  ...round.beforeBattleRes,
  ...round.roundRes,
  ...round.afterBattleRes,
];

it.each([
  ['their own team', () => anna.id],
  ['a neighbour', () => 7],
])('a player fights %s, and the replay shows the same fight', async (_whom, idOf) => {
  const playerId = idOf();
  await anna.ask(battle, 'ChallengePlayer', { playerId });
  const { info, rounds } = arrived();
  expect(info.battleType).toBe(BattleType.EBattleTypePvP);
  expect(info.teams.map(({ camp, baseInfo }) => [camp, baseInfo?.playerId])).toEqual([
    [1, anna.id],
    [2, playerId],
  ]);
  // The final lives are those of each fighter's last result.
  const lives = new Map(
    info.teams.flatMap(({ entities }) => entities.map((one) => [one.entityId, one.life])),
  );
  for (const result of rounds.flatMap(resultsIn)) lives.set(result.entityId, result.life);
  for (const [id, life] of lives) {
    expect(info.entityResults.find(({ entityId }) => entityId === id)?.life).toBe(life);
  }

  // Heroes who have grown since don't change the replay.
  for (const hero of heroesOf(anna.player).heroes) hero.level = 60;
  await anna.ask(battle, 'BattlePlayBack', { uuids: [info.battleInfo?.uuid ?? ''] });
  const again = arrived();
  expect(again.info.battleType).toBe(BattleType.EBattleTypeBattleBack);
  expect(again.info.battleInfo?.uuid).not.toBe(info.battleInfo?.uuid);
  expect(again.rounds).toEqual(rounds);
});

it('a battle that is sent in pieces, twice and in reverse order is complete', async () => {
  await anna.ask(battle, 'ChallengePlayer', { playerId: anna.id });
  const whole = arrived().rounds;
  Object.assign(delivery, { pieces: 3, isDoubled: true, isReversed: true });
  await anna.ask(battle, 'BattlePlayBack', { uuids: [arrived().info.battleInfo?.uuid ?? ''] });
  const { rounds } = arrived();
  expect(rounds.length).toBeGreaterThan(4 * whole.length);
  const pieces = new Map(rounds.map((round) => [round.roundNum * 100 + round.index, round]));
  const inOrder = [...pieces].sort(([a], [b]) => a - b).map(([, round]) => round);
  expect(inOrder.flatMap(resultsIn)).toEqual(whole.flatMap(resultsIn));
});

it('a battle that the client computes ends as on the server', () => {
  const [round = 0] = HangUpLO.get(20)?.round ?? [];
  const team = personTeam(BattleSide.EBattleSideAttack, anna.player);
  const offered = newBattle(testWorld.world, BattleType.EBattleTypeHangUpSystem, [
    team,
    enemyTeam(HangUpCreepLO.get(round)),
  ]);
  offerBattle(anna.player, offered);
  const { info, rounds } = arrived();
  expect([info.result, rounds.length]).toEqual([0, 0]);
  expect(info.teams[1].entities.map(({ type }) => type)).toEqual([
    FighterKind.Boss,
    FighterKind.Creep,
    FighterKind.Creep,
  ]);
  const fighters = info.teams.flatMap(({ entities }) => entities.map(fighterOf));
  const uuid = info.battleInfo?.uuid ?? '';
  const fight = new Fight({ seed: seedOf(uuid), maxRound: offered.maxRound, fighters });
  fight.run();
  const { result, entityResults } = workOut(offered);
  expect(fight.result).toBe(result);
  expect(entityResults).toMatchObject(
    expect.arrayContaining(fight.totals().map((one) => expect.objectContaining(one))),
  );
});

it.each([
  ['ChallengePlayer', { playerId: 200_002 }],
  ['ChallengePlayer', { playerId: -1 }],
  ['BattlePlayBack', { uuids: [] }],
  ['BattlePlayBack', { uuids: ['1-2'] }],
] as const)('%s refuses %o', async (request, values) => {
  await expect(anna.ask(battle, request, values)).rejects.toThrow();
  expect(pushes).toEqual([]);
});
