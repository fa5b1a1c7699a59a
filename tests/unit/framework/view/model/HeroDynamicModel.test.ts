import { afterEach, expect, it, vi } from 'vitest';
import { SkeletonAsset } from '#engine/assets/SkeletonAsset';
import { copyNode } from '#engine/prefab/copyNode';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { MODEL_QUALITY } from '#extension/game/GameSpine';
import { HeroDynamicModel, heroFigures } from '#framework/view/model/HeroDynamicModel';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import { sampleSkeleton } from '#tests/unit/engine/skeleton/sampleSkeleton';
import { FakeLoads } from '#tests/unit/extension/game/FakeLoads';

afterEach(() => vi.restoreAllMocks());

it('shows the figure of a code, standing idle, and so does its copy', () => {
  const loads = new FakeLoads();
  const modelOf = vi.spyOn(heroFigures, 'modelOf').mockReturnValue('hero/a');
  const playVoice = vi.spyOn(heroFigures, 'playVoice');
  vi.spyOn(console, 'log').mockImplementation(() => {});
  const scene = new Node();
  scene.becomeRoot();
  const figure = scene.addChild(new Node()).addComponent(HeroDynamicModel);
  figure.spine.scale = 0.25;
  figure.spine.isFlipX = true;
  figure.qualityLevel = MODEL_QUALITY.NORMAL;
  figure.code = 7;
  const copy = scene.addChild(copyNode(figure.node)).getComponent(HeroDynamicModel)!;
  runFrame(0.02);
  expect(loads.pending).toEqual(['hero/a', 'hero/a']);
  loads.answer('hero/a', new SkeletonAsset(sampleSkeleton()).addRef());
  for (const { spine, code, node } of [figure, copy]) {
    expect([spine.isLoaded, spine.action, code, node.scaleX, node.scaleY]).toEqual([
      true,
      'daiji',
      7,
      -0.25,
      0.25,
    ]);
    expect(node.getComponentsInChildren(RoleSpine)).toHaveLength(1);
  }
  copy.playVoice();
  expect(playVoice).toHaveBeenCalledWith(7, 'hero/a');
  expect(modelOf).toHaveBeenCalledTimes(1);
});
