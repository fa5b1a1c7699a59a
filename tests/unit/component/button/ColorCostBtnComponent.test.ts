import { afterEach, expect, it, vi } from 'vitest';
import { costButton } from '#assets/component/costButton';
import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { buildNode } from '#engine/prefab/build';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { MathLabel } from '#framework/view/text/MathLabel';
import { FakeLoads } from '../../extension/game/FakeLoads';

afterEach(() => vi.restoreAllMocks());

it('shows a price above its words, in red when the player has less', () => {
  new FakeLoads();
  vi.spyOn(EntityDataLoader.Ins, 'getDataLoaderByTypeCode').mockReturnValue({
    icon: 'gem',
    hasNum: 100,
  } as never);
  const scene = new Node();
  scene.becomeRoot();
  const button = scene.addChild(buildNode(costButton('buy', 'Buy'))).getComponent(ColorCostBtnComponent)!;
  const { label } = button;
  const costNode = button.node.find('costNode')!;
  const costNum = button.node.find('costNum')!.getComponent(MathLabel)!;
  const normal = costNum.node.color;
  const looks = [100, 101, 0, undefined].map((num) => {
    button.cost = num === undefined ? undefined : { type: 1, code: 1, num };
    for (const dt of [0, 1]) runFrame(dt);
    return [costNode.active, costNum.string, costNum.node.color.equals(normal), label!.node.y];
  });
  expect(looks).toEqual([
    [true, 'x100', true, -18],
    [true, 'x101', false, -18],
    [true, '', true, -18],
    [false, '', true, 0],
  ]);
});
