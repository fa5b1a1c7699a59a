import { expect, it, vi } from 'vitest';
import loadingView from '#assets/battle/prefabs/view/battle_loading_view';
import { buildNode } from '#engine/prefab/build';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BattleLoading } from '#module/battle/show/view/BattleLoading';
import { UpdateMgr } from '#runtime/UpdateMgr';

const FRAME = 1 / 60;

function open() {
  const scene = new Node();
  const root = buildNode(loadingView);
  scene.addChild(root);
  const loading = new BattleLoading();
  loading.init(root);
  loading.initRunData();
  const text = (name: string) => root.find(name)?.getComponent(Label)?.string ?? '';
  const run = (frames: number) => {
    for (let i = 0; i < frames; i++) UpdateMgr.onLateUpdate(FRAME);
    return text('percentText');
  };
  return { loading, run, text };
}

it('approaches 85 %, fills soon after the end of loading, and reports its end once', () => {
  const { loading, run } = open();
  const begun = vi.fn();
  const done = vi.fn();
  loading.updateView(begun);
  expect(run(600)).toMatch(/^\(82\.\d\d%\)$/);
  loading.toFinish(done);
  expect(run(10)).not.toBe('(100.00%)');
  expect(run(1)).toBe('(100.00%)');
  run(60);
  expect([begun.mock.calls.length, done.mock.calls.length]).toEqual([1, 0]);
  loading.onClose();
  loading.onClose();
  expect(done).toHaveBeenCalledTimes(1);
});

it('shows one tip after another, and stops when it is closed', () => {
  const { loading, run, text } = open();
  loading.updateView();
  const first = BattleLoading.GameTips.indexOf(text('tipText'));
  run(151);
  expect(BattleLoading.GameTips.indexOf(text('tipText'))).toBe((first + 1) % 12);
  loading.onClose();
  const lastPercent = text('percentText');
  expect(run(60)).toBe(lastPercent);
});
