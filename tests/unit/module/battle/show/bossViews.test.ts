import { Texture } from 'pixi.js';
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import descView from '#assets/battle/prefabs/view/battle_boss_desc_view';
import tipView from '#assets/battle/prefabs/view/battle_boss_tip_view';
import { stages } from '#assets/standin/skeleton/staged';
import { AvatarLO, HeroLO } from '#config/table/heroes';
import { SkeletonAsset } from '#engine/assets/SkeletonAsset';
import { engine } from '#engine/Engine';
import { buildNode } from '#engine/prefab/build';
import { Node } from '#engine/scene/Node';
import { GameSpine } from '#extension/game/GameSpine';
import { BattleModule } from '#module/battle/BattleModule';
import { BattleModuleEventType } from '#module/battle/BattleModuleEventType';
import { BattleBossDescView } from '#module/battle/show/view/BattleBossDescView';
import { BattleBossTipView } from '#module/battle/show/view/BattleBossTipView';
import { clock } from '#runtime/Clock';
import { fillSample, takeTime } from '../field';
import { muteMissingArt } from './screen';

/** Codes of the bosses whose introduction has ended. */
let introduced: number[];
let closeCount: number;

beforeAll(fillSample);
beforeEach(() => {
  takeTime();
  muteMissingArt();
  introduced = [];
  closeCount = 0;
  const hear = (_: unknown, [code]: unknown[]) => introduced.push(Number(code));
  BattleModule.Ins.addListener(BattleModuleEventType.BossDescViewClose, hear);
  return () => BattleModule.Ins.removeListener(BattleModuleEventType.BossDescViewClose, hear);
});

/** Closes the screen as the view manager does. */
function closeView(view: BattleBossDescView): void {
  view.hearing.end();
  view.onClose();
}

function open(code: number): BattleBossDescView {
  const scene = new Node();
  const root = buildNode(descView);
  scene.addChild(root);
  scene.becomeRoot();
  const view = new BattleBossDescView();
  view.setUp(root);
  view.init();
  view.host = {
    close: () => {
      closeCount++;
      closeView(view);
    },
  };
  view.initRunData({ code });
  view.updateView();
  return view;
}

it('introduces a boss for 3.9 seconds, then closes and reports its end once', async () => {
  const [{ code }] = HeroLO.store.getValues();
  const view = open(code);
  const figure = view.root.find('model')!;
  const { x } = figure;
  await clock.advance(3800);
  expect([closeCount, introduced]).toEqual([0, []]);
  await clock.advance(200);
  expect([closeCount, introduced]).toEqual([1, [code]]);
  await clock.advance(5000);
  expect([closeCount, introduced]).toEqual([1, [code]]);
  // The same screen introduces the next boss.
  view.initRunData({ code });
  view.updateView();
  await clock.advance(1000);
  expect([figure.x, figure.y]).toEqual([x, -70]);
  closeView(view);
});

it('closes at once without a boss, and reports nothing when the battle closes it', async () => {
  open(-1);
  expect(closeCount).toBe(1);
  closeView(open(HeroLO.store.getValues()[0].code));
  await clock.advance(5000);
  expect([closeCount, introduced]).toEqual([1, []]);
});

it('stretches the bands of a warning in a high window', () => {
  const { canvasSize } = engine.screen;
  vi.spyOn(canvasSize, 'height', 'get').mockReturnValue(1560);
  const root = buildNode(tipView);
  const view = new BattleBossTipView();
  view.setUp(root);
  view.init();
  expect([root.find('bg_spine1')?.scaleY, root.find('bg_spine2')?.scaleY]).toEqual([1.21875, -1.21875]);
});

it.each(['ui_BOSSlaixi_1_01', 'ui_fangyutai_1'])('%s shows the silhouette of the boss', async (effect) => {
  const root = buildNode(tipView);
  const view = new BattleBossTipView();
  view.setUp(root);
  view.init();
  const stage = stages.find(([name]) => name.test(effect))![1];
  const painter = { picture: async () => Texture.WHITE, words: () => Texture.WHITE };
  const warning = root.find('bg_effect')!.getComponent(GameSpine)!;
  warning.skeletonData = new SkeletonAsset(await stage(painter));
  for (const { code, avatarCode } of HeroLO.store.getValues().slice(0, 2)) {
    view.initRunData([effect, code]);
    const model = AvatarLO.get(avatarCode)?.model;
    expect(root.find('silhouette')?.getComponent(GameSpine)?.source).toBe(`model/${model}/${model}`);
  }
});
