import { afterEach, beforeAll, beforeEach, expect, it } from 'vitest';
import { HangUpLO } from '#config/table/hangUp';
import { BufferUtils } from '#framework/runtime/codec/wire/BufferUtils';
import type { SBattleRound_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import {
  EBattleType_Battle_Enum as BattleType,
  BattleEntityType_Battle_Enum as Kind,
  SBattleInfoP_Battle_S2C,
  SBattleResultP_Battle_S2C,
  EBattleSide_Battle_Enum as Side,
} from '#proxy/proto/BattleProto';
import { Fight, fighterOf, seedOf } from '#rules/fight/index';
import { companions } from '#rules/growth/companions';
import { newBattle, offerBattle, workOut } from '#server/game/battles/battles';
import { delivery } from '#server/game/battles/delivery';
import { enemyTeam, playerTeam } from '#server/game/battles/teams';
import type { Player } from '#server/game/Player';
import battle from '#server/modules/Battle';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';

const PLAYER = 100_001;
const usual = { ...delivery };
let role: { id: number; level: number; parts: object };
let pushes: object[];

beforeAll(() => readGame(main, preload));
beforeEach(() => {
  pushes = [];
  const heroes = companions().map((code, i) => ({ uuid: `${i}`, code, level: 10, section: 0, pos: i + 1 }));
  role = { id: PLAYER, level: 5, parts: { Hero: { heroes } } };
});
afterEach(() => Object.assign(delivery, usual));

/** The player, whose state has been on the disk since the last time. */
function player(): Player {
  role = JSON.parse(JSON.stringify(role));
  const account = { record: { name: 'anna', recent: [], roles: { 1: role } } };
  const accounts = { role: (id: number) => (id === PLAYER ? { role, account } : undefined) };
  const world = { accounts, players: new Map(), log: () => {} };
  const push = (message: object, values?: object) => {
    const type = message.constructor as new () => object;
    const bytes = BufferUtils.encode(Object.assign(message, values), type).finish();
    pushes.push(BufferUtils.decode(type, bytes));
  };
  return { id: PLAYER, account, role, world, push } as never;
}

async function ask(request: 'ChallengePlayer' | 'BattlePlayBack', values: object): Promise<void> {
  await battle.inGame[request]?.(player(), values);
}

/** What has arrived of the last battle. */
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
  ['himself', PLAYER],
  ['somebody to practise with', 7],
])('a player fights %s, and watches it again as it was', async (_whom, playerId) => {
  await ask('ChallengePlayer', { playerId });
  const { info, rounds } = arrived();
  expect(info.battleType).toBe(BattleType.EBattleTypePvP);
  expect(info.teams.map(({ camp, baseInfo }) => [camp, baseInfo?.playerId])).toEqual([
    [1, PLAYER],
    [2, playerId],
  ]);
  // The lives at the end are those that the last results have told.
  const lives = new Map(
    info.teams.flatMap(({ entities }) => entities.map((one) => [one.entityId, one.life])),
  );
  for (const result of rounds.flatMap(resultsIn)) lives.set(result.entityId, result.life);
  for (const [id, life] of lives) {
    expect(info.entityResults.find(({ entityId }) => entityId === id)?.life).toBe(life);
  }

  // He has grown since.
  for (const hero of (role.parts as { Hero: { heroes: { level: number }[] } }).Hero.heroes) hero.level = 60;
  await ask('BattlePlayBack', { uuids: [info.battleInfo?.uuid] });
  const again = arrived();
  expect(again.info.battleType).toBe(BattleType.EBattleTypeBattleBack);
  expect(again.info.battleInfo?.uuid).not.toBe(info.battleInfo?.uuid);
  expect(again.rounds).toEqual(rounds);
});

it('a battle may come in pieces, doubled and backwards, and still is all there', async () => {
  await ask('ChallengePlayer', { playerId: PLAYER });
  const whole = arrived().rounds;
  Object.assign(delivery, { pieces: 3, isDoubled: true, isReversed: true });
  await ask('BattlePlayBack', { uuids: [arrived().info.battleInfo?.uuid] });
  const { rounds } = arrived();
  expect(rounds.length).toBeGreaterThan(4 * whole.length);
  const pieces = new Map(rounds.map((round) => [round.roundNum * 100 + round.index, round]));
  const inOrder = [...pieces].sort(([a], [b]) => a - b).map(([, round]) => round);
  expect(inOrder.flatMap(resultsIn)).toEqual(whole.flatMap(resultsIn));
});

it('a battle that the client fights by itself ends there as the server would have it', () => {
  const anna = player();
  const [round = 0] = HangUpLO.get(20)?.round ?? [];
  const team = playerTeam(Side.EBattleSideAttack, anna.world, anna.account, anna.role);
  const offered = newBattle(anna, BattleType.EBattleTypeHangUpSystem, [team, enemyTeam(round, true)]);
  offerBattle(anna, offered);
  const { info, rounds } = arrived();
  expect([info.result, rounds.length]).toEqual([0, 0]);
  expect(info.teams[1].entities.map(({ type }) => type)).toEqual([Kind.Boss, Kind.Creep, Kind.Creep]);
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
  ['ChallengePlayer', { playerId: 100_002 }],
  ['ChallengePlayer', { playerId: -1 }],
  ['BattlePlayBack', { uuids: [] }],
  ['BattlePlayBack', { uuids: [`${PLAYER}-99`] }],
] as const)('%s refuses %o', async (request, values) => {
  await expect(ask(request, values)).rejects.toThrow();
  expect(pushes).toEqual([]);
});
