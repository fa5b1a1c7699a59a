import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { costButton } from '#assets/component/costButton';
import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { resourceWays } from '#component/resource/resourceWays';
import { buildNode } from '#engine/prefab/build';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { MathLabel } from '#framework/view/text/MathLabel';
import { FakeLoads } from '../../extension/game/FakeLoads';

beforeEach(() => {
  new FakeLoads();
  // The player owns a hundred times its code of each item.
  vi.spyOn(EntityDataLoader.Ins, 'getDataLoaderByTypeCode').mockImplementation(
    (_type, code) => ({ icon: 'gem', hasNum: 100 * code }) as never,
  );
});
afterEach(() => vi.restoreAllMocks());

function make(options?: Parameters<typeof costButton>[2]): ColorCostBtnComponent {
  const scene = new Node();
  scene.becomeRoot();
  return scene.addChild(buildNode(costButton('buy', 'Buy', options))).getComponent(ColorCostBtnComponent)!;
}

it('shows the price above the label at once, in red when the player has less', () => {
  const button = make();
  const { label } = button;
  const costNode = button.node.find('costNode')!;
  const costNum = button.node.find('costNum')!.getComponent(MathLabel)!;
  const normal = costNum.node.color;
  const looks = [100, 101, 0, undefined].map((num) => {
    button.cost = num === undefined ? undefined : { type: 1, code: 1, num };
    // A price doesn't count up from the price of another item.
    runFrame(0);
    return [costNode.active, costNum.string, costNum.node.color.equals(normal), label!.node.y];
  });
  expect(looks).toEqual([
    [true, 'x100', true, -18],
    [true, 'x101', false, -18],
    [true, '', true, -18],
    [false, '', true, 0],
  ]);
});

it('the price turns black again once the player owns enough', () => {
  let owned = 10;
  vi.spyOn(EntityDataLoader.Ins, 'getDataLoaderByTypeCode').mockImplementation(
    () => ({ icon: 'gem', hasNum: owned }) as never,
  );
  const changes = new Set<(source: unknown, values: unknown[]) => void>();
  vi.spyOn(resourceWays, 'find').mockReturnValue({
    addEvent: (owner, hear) => changes.add(hear.bind(owner)),
    removeEvent: () => changes.clear(),
  });
  const button = make();
  const { node } = button.node.find('costNum')!.getComponent(MathLabel)!;
  button.cost = { type: 1, code: 1, num: 20 };
  expect(node.color.equals(button.notEnoughColor)).toBe(true);
  owned = 20;
  for (const tell of changes) tell(undefined, []);
  expect(node.color.equals(button.notEnoughColor)).toBe(false);
  button.node.active = false;
  expect(changes.size, 'a hidden button listens to nothing').toBe(0);
});

it.each([
  ['all costs where there is room', { size: [400, 100], things: 3 }, [90, 200, 300], ['90', '200', '300']],
  ['the missing item, where there is no room for all', { size: [140, 90] }, [90, 201, 300], ['x201']],
  ['the first cost there, when nothing is missing', { size: [140, 90] }, [90, 200, 300], ['x90']],
  [
    'the missing item where the numbers are too long',
    { size: [140, 84], things: 2 },
    [90, 99_999_999],
    ['x9999万'],
  ],
] as const)('shows %s', (_what, options, amounts, words) => {
  const button = make(options);
  button.costs = amounts.map((num, i) => [1, i + 1, num]);
  runFrame(0);
  const labels = button.node.getComponentsInChildren(MathLabel).filter(({ node }) => node.activeInHierarchy);
  expect(labels.map(({ string }) => string)).toEqual(words);
  const isRed = labels.map(({ node }) => node.color.equals(button.notEnoughColor));
  expect(isRed).toEqual(words.map((word) => ['x201', 'x9999万'].includes(word)));
});
