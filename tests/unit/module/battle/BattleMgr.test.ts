import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { HeroLO } from '#config/table/heroes';
import type { PrefabAsset } from '#engine/assets/PrefabAsset';
import { Node } from '#engine/scene/Node';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { BattleAIMode } from '#framework/battle/data/BattleClientDef';
import { BattleModule, BattleModuleEventType } from '#module/battle/BattleModule';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import { BattleShellController } from '#module/battle/driver/BattleShellController';
import { BattleModuleConfig } from '#module/battle/vos/BattleModuleConfig';
import { BattleSide, BattleType } from '#proxy/proto/BattleProto';
import { LogMgr } from '#runtime/LogMgr';
import { TimeMgr } from '#runtime/TimeMgr';
import {
  battleNode,
  battleOf,
  countRunning,
  fillSample,
  passUntil,
  recordFor,
  takeTime,
  team,
} from './field';

const TYPE = BattleType.EBattleTypeChampion;
const battles = BattleModule.Ins;
const driver = BattleMgr.Ins;
let scene: Node;
let heroes: number[];
/** Callbacks of the mode that the driver has called, in order. */
let called: string[];
/** Number of replays that the result screen still starts. */
let replays: number;

beforeAll(() => {
  fillSample();
  heroes = HeroLO.store
    .getValues()
    .filter(({ initStar }) => initStar === 1)
    .map(({ code }) => code);
});

/** A mode with a screen of its own, on which the driver builds the battle's prefab. */
beforeEach(() => {
  takeTime();
  called = [];
  replays = 0;
  scene = new Node();
  scene.becomeRoot();
  driver.init(scene);
  const prefab = { create: () => battleNode().node, addRef() {}, decRef() {} } as unknown as PrefabAsset;
  vi.spyOn(ResourceManager.sInstance, 'load').mockImplementation((_path, _type, done) => {
    TimeMgr.Ins.callFew(() => done?.(null, prefab as never));
    return 1;
  });
  vi.spyOn(ResourceManager.sInstance, 'cacheAsset').mockImplementation(() => {});
  vi.spyOn(ResourceManager.sInstance, 'uncacheAsset').mockImplementation(() => {});
  const place = scene.addChild(new Node());
  const screen = {};
  const config = new BattleModuleConfig({
    openView() {
      called.push('open');
      const controller = new BattleShellController(driver.getRuntime(TYPE));
      controller.link(screen, place);
      controller.start();
    },
    closeView: () => called.push('close'),
    jumpFun: () => called.push('back'),
    openResultView: (uuid) => {
      called.push('result');
      const isAgain = replays-- > 0;
      if (isAgain) driver.replayBattle(uuid);
      return isAgain;
    },
  });
  battles.setConfig(TYPE, config);
  return () => {
    battles.onExitGame();
    scene.destroy();
  };
});

function send(uuid: string) {
  const sides = [
    team(BattleSide.EBattleSideAttack, heroes.slice(0, 2), 9),
    team(BattleSide.EBattleSideDefence, heroes.slice(2, 4), 9),
  ];
  const record = recordFor(uuid, sides);
  battles.addNewBattle(battleOf(uuid, sides, { ...record, battleType: TYPE }, record.rounds));
}

const start = (uuid: string, aiMode = BattleAIMode.NONE) => {
  send(uuid);
  Object.assign(battles.getBattleByUUID(uuid) ?? {}, { aiMode });
  driver.startBattle(TYPE);
};
const count = (node: Node): number => node.children.reduce((sum, child) => sum + count(child), 1);
const isGone = () => battles.battles.length === 0;

it('plays a battle, shows its result and removes it, together with an older one that never started', async () => {
  send('unwanted');
  start('a');
  expect(driver.isInBattle()).toBe(false);
  await passUntil(() => driver.isInBattle());
  expect(called).toEqual(['open']);
  await passUntil(isGone);
  expect(called).toEqual(['open', 'result', 'close', 'back']);
  driver.endBattle('a');
  expect(called).toHaveLength(4);
});

it('replays a battle with the same outcome', async () => {
  replays = 1;
  start('again');
  const lives: unknown[] = [];
  battles.addListener(BattleModuleEventType.OneBattleOver, () => {
    const { entities } = driver.getRuntime(TYPE)._view?.battle_main ?? {};
    lives.push(entities?.map(({ entityId, life }) => [entityId, life]));
  });
  await passUntil(isGone);
  expect(called).toEqual(['open', 'result', 'open', 'result', 'close', 'back']);
  expect(lives[0]).toHaveLength(4);
  expect(lives[1]).toEqual(lives[0]);
});

it('lets the player leave in the middle, without opening the mode’s screen if it is already there', async () => {
  driver.onViewShow(TYPE);
  const play = () => driver.startBattle(TYPE);
  driver.addListener(TYPE, play);
  send('left');
  driver.removeListener(TYPE, play);
  await passUntil(() => driver.isInBattle());
  const over = vi.fn();
  battles.addListener(BattleModuleEventType.OneBattleOver, over);
  driver.getRuntime(TYPE)._view?.battle_main.onExit();
  expect(over, 'listeners hear the end of the battle').toHaveBeenCalledTimes(1);
  expect(called).toEqual(['open', 'close']);
  expect(driver.isInBattle()).toBe(false);
  await passUntil(() => false, 3);
  expect(called).toEqual(['open', 'close']);
});

it('ends a battle whose mode throws errors', async () => {
  vi.spyOn(LogMgr, 'logError').mockImplementation(() => {});
  const fail = () => {
    throw new Error('broken');
  };
  Object.assign(battles.getConfig(TYPE) ?? {}, { openResultView: fail, closeView: fail });
  start('fault');
  await passUntil(isGone);
  expect(called).toEqual(['open', 'back']);
});

it('has no more nodes, timers or frame callbacks after 500 battles than after 5', async () => {
  const play = async (times: number) => {
    for (let i = 0; i < times; i++) {
      start(`n${i}`, i % 2 ? BattleAIMode.NORMAL : BattleAIMode.NONE);
      driver.getRuntime(TYPE)._view?.battle_main.setLocalSpeedMul(40);
      await passUntil(isGone);
    }
    return { ...countRunning(), nodes: count(scene), called: called.splice(0).length / times };
  };
  const before = await play(5);
  expect(await play(495)).toEqual(before);
});
