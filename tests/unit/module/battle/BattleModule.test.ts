import { beforeEach, expect, it, vi } from 'vitest';
import { tellWaiters } from '#extension/socket/RequestWaiter';
import { BattleModule, BattleModuleEventType } from '#module/battle/BattleModule';
import { BattleCustomParamsVo } from '#module/battle/vos/BattleCustomParamsVo';
import { BattleVo } from '#module/battle/vos/BattleVo';
import { SBattleRes_BattleDef_S2C, SBattleRound_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import { BattleType } from '#proxy/proto/BattleProto';
import { LogMgr } from '#runtime/LogMgr';
import { FakeLine } from '../FakeLine';
import { battleOf } from './field';

const store = BattleModule.Ins;

beforeEach(() => {
  vi.spyOn(LogMgr, 'log').mockImplementation(() => {});
  for (const { uuid } of store.battles) store.removeBattle(uuid);
});

let results = 0;
/** A part of a round with `size` of the round's `resNum` results. */
function partOfRound(roundNum: number, index: number, size: number, resNum = size) {
  const round = Object.assign(new SBattleRound_BattleDef_S2C(), { roundNum, index, resNum });
  for (let i = 0; i < size; i++) {
    round.roundRes.add(Object.assign(new SBattleRes_BattleDef_S2C(), { idxID: ++results }));
  }
  return round;
}

it('knows the last complete round, in whatever order the parts arrive, and also if one arrives twice', () => {
  const [first, secondStart, secondRest, third] = [
    partOfRound(1, 1, 4),
    partOfRound(2, 1, 2, 5),
    partOfRound(2, 2, 3, 5),
    partOfRound(3, 1, 1),
  ];
  const battle = new BattleVo(battleOf('a', [], {}, [third, first], 3));
  const steps = [[secondStart], [secondStart, first], [secondRest]].map((rounds) => {
    battle.mergeRound(rounds);
    return [battle.dataIntegrityRound, battle.isIntegrity];
  });
  expect(steps).toEqual([
    [1, false],
    [1, false],
    [3, true],
  ]);
  // The results of a fighter's turn may be spread over two parts.
  const resultIds = [...secondStart.roundRes, ...secondRest.roundRes].map(({ idxID }) => idxID);
  expect(battle.getRound(2)?.roundRes.map(({ idxID }) => idxID)).toEqual(resultIds);
});

it('keeps battles apart, and their custom parameters', () => {
  const heard: unknown[] = [];
  const { ReceiveNewBattle, ReciveRepoetRes } = BattleModuleEventType;
  const owner = {};
  for (const event of [ReceiveNewBattle, ReciveRepoetRes]) {
    store.addListener(event, (_, [uuid]) => heard.push([event, uuid]), owner);
  }
  for (const uuid of ['a', 'b']) store.addNewBattle(battleOf(uuid, []));
  store.addNewBattle({});
  store.addNewBattle({});
  const [, , first, second] = store.battles;
  expect(first.uuid).not.toBe(second.uuid);

  const params = new BattleCustomParamsVo();
  for (const battle of store.battles) battle.clientKey = store.cacheCustomParams(params);
  store.removeBattle('a');
  store.removeBattle('unknown');
  expect(store.getCustomParamsByBattleUUID('a')).toBeUndefined();
  expect(store.getCustomParamsByBattleUUID('b')).toBe(params);

  store.addBattleRes({ battleInfo: battleOf('a', []).battleInfo });
  store.addBattleRes({ battleInfo: battleOf('b', []).battleInfo });
  expect(heard.slice(0, 2)).toEqual([
    [ReceiveNewBattle, 'a'],
    [ReceiveNewBattle, 'b'],
  ]);
  expect(heard.slice(4)).toEqual([[ReciveRepoetRes, 'b']]);
});

it('requests one replay at a time, however often the player taps', () => {
  const line = new FakeLine();
  const tapTwice = () => {
    for (let i = 0; i < 2; i++) store.playBack('a');
    return line.sent.length;
  };
  const counts = [tapTwice()];
  store.addNewBattle({ ...battleOf('replay', []), battleType: BattleType.EBattleTypeBattleBack });
  tellWaiters(line.sent[0][2], (waiter) => waiter.reply({}));
  counts.push(tapTwice());
  store.removeBattle('replay');
  counts.push(tapTwice());
  expect(counts).toEqual([1, 1, 2]);
});

it('begins the next player’s battles at normal speed', () => {
  store.speed = 2;
  store.onExitGame();
  expect(store.speed).toBe(1);
});
