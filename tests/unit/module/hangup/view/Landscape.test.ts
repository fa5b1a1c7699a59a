import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import battleView from '#assets/battle/prefabs/view/battle_pve_view';
import hangupView from '#assets/hangup/prefabs/view/hangupView';
import { buildNode } from '#engine/prefab/build';
import type { Node } from '#engine/scene/Node';
import { GameSprite } from '#extension/game/GameSprite';
import { MomentMgr } from '#framework/view/MomentMgr';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { lastLand } from '#module/hangup/landPicture';
import { Landscape } from '#module/hangup/view/home/Landscape';
import { ChallengeInfo_HangUpSystem_S2C } from '#proxy/proto/HangUpSystemProto';
import { clock } from '#runtime/Clock';
import { muteLog } from '../../../muteLog';
import { find, openStage } from '../../common/view/stage';

let home: Node;
let land: Landscape;

function reach(sectionId: number): void {
  const info = Object.assign(new ChallengeInfo_HangUpSystem_S2C(), { sectionId, round: 1 });
  HangUpModule.Ins.updateChallengeInfo(info);
}

const shown = () =>
  ['backdrop', 'img_bg_1', 'img_bg_2'].map((name) => home.find(name)?.getComponent(GameSprite)?.source);
const allLayers = (scene: string) => Array(3).fill(`scene/${scene}`);
const fadingLand = () => home.find('landBefore');

beforeEach(() => {
  openStage();
  muteLog();
  home = buildNode(hangupView);
  find('layer0').addChild(home);
  land = new Landscape();
  land.init(home);
});
afterEach(() => {
  land.close();
  home.destroy();
  vi.restoreAllMocks();
});

function addBattle(): void {
  const battle = buildNode(battleView);
  home.find('battle_layer')?.addChild(battle);
  land.take(battle);
}

it('the next landscape appears once a celebration covers the field, and the last one fades', async () => {
  reach(10);
  land.open();
  addBattle();
  await clock.advance(100);
  expect(shown()).toEqual(allLayers('meadow'));
  vi.spyOn(MomentMgr.Ins, 'isBusy', 'get').mockReturnValue(true);
  const isShowing = vi.spyOn(MomentMgr.Ins, 'isShowing', 'get').mockReturnValue(false);
  reach(11);
  await clock.advance(1000);
  expect(shown()).toEqual(allLayers('meadow'));
  isShowing.mockReturnValue(true);
  await clock.advance(500);
  expect(shown()).toEqual(allLayers('lakeside'));
  expect(fadingLand()?.getComponent(GameSprite)?.source).toBe('scene/meadow');
  await clock.advance(1000);
  expect(fadingLand()).toBeUndefined();
});

it('a screen that opens again shows the landscape of the chapter at once, and saves it on the device', async () => {
  reach(21);
  land.open();
  addBattle();
  land.close();
  reach(60);
  land.open();
  expect([shown(), fadingLand(), lastLand()]).toEqual([allLayers('night'), undefined, 'scene/night']);
});
