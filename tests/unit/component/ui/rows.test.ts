import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { detailCard, goodsCell, ladder, tabBar, taskRow, wideList } from '#assets/component/index';
import { DetailCard } from '#component/ui/row/DetailCard';
import { GoodsCell } from '#component/ui/row/GoodsCell';
import { Ladder } from '#component/ui/row/Ladder';
import { RowState } from '#component/ui/row/RowState';
import { TaskRow, type TaskRowData } from '#component/ui/row/TaskRow';
import { TouchDispatcher } from '#engine/input/TouchDispatcher';
import { buildNode, type NodeSpec } from '#engine/prefab/build';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { FakeLoads } from '../../extension/game/FakeLoads';

const { Open, Ready, Done, Locked } = RowState;
const scene = new Node('scene');
scene.becomeRoot();
scene.setSize(720, 1280);
const touches = new TouchDispatcher(() => scene);

beforeEach(() => {
  new FakeLoads();
  vi.spyOn(AudioMgr.Ins, 'playSound').mockReturnValue(undefined as never);
});
afterEach(() => {
  scene.destroyAllChildren();
  vi.restoreAllMocks();
});

function show(spec: NodeSpec): Node {
  const node = scene.addChild(buildNode(spec));
  runFrame(0);
  return node;
}

/** Touches the middle of a node, as a finger does. */
function tap(root: Node, name: string): void {
  const place = root.find(name)!.toWorld();
  touches.begin(1, place);
  touches.end(1, place);
}

/** All visible texts. */
const texts = (root: Node) =>
  root
    .getComponentsInChildren(Label)
    .filter(({ node, string }) => node.activeInHierarchy && string)
    .map(({ string }) => string);

it.each<[string, Partial<TaskRowData>, string[], taps: number]>([
  ['to claim', { state: Ready, value: 3, most: 3 }, ['Win', '3/3', '领取'], 1],
  ['under way', { state: Open, value: 1, most: 3 }, ['Win', '1/3', '前往'], 1],
  ['that leads nowhere', { state: Open, value: 1, most: 3, onTap: undefined }, ['Win', '1/3', '未达成'], 0],
  ['claimed', { state: Done, value: 3, most: 3, note: 'claimed' }, ['Win', 'claimed'], 0],
  ['locked', { state: Locked, note: 'Level 9' }, ['Win', 'Level 9'], 0],
])('a task %s', (_, data, expected, taps) => {
  const onTap = vi.fn();
  const row = show(taskRow('task'));
  row.getComponent(TaskRow)!.data = { state: Open, words: 'Win', onTap, ...data };
  runFrame(0);
  expect(texts(row)).toEqual(expected);
  tap(row, 'rowButton');
  expect(onTap).toHaveBeenCalledTimes(taps);
});

it('goods count down while they are for sale, and say when they are sold out', () => {
  const cell = show(goodsCell('good')).getComponent(GoodsCell)!;
  const good = { type: 3, code: 1 };
  cell.data = { state: Open, good, name: 'Key', note: 'Limit: 1/5', timeLeft: 60 };
  runFrame(0);
  expect(texts(cell.node)).toEqual(['Key', '00:01:00', '兑 换']);
  cell.data = { state: Done, good, name: 'Key', note: 'Limit: 5/5', timeLeft: 60 };
  runFrame(0);
  expect(texts(cell.node)).toEqual(['Key', 'Limit: 5/5', '已兑换']);
});

it('a list takes the room of its detail card while nothing is chosen', () => {
  const panel = show({
    size: [672, 1120],
    children: [
      wideList('things', { cell: { size: [112, 112] }, top: 100, bottom: 32 }),
      detailCard('detail', { list: 'things' }, 'Use'),
    ],
  });
  const card = panel.find('detail')!.getComponent(DetailCard)!;
  const heights = [{ thing: { type: 3, code: 1 }, name: 'Key', desc: 'Opens' }, undefined].map((data) => {
    card.data = data;
    runFrame(0);
    return [panel.find('things')!.height, card.node.active];
  });
  expect(heights).toEqual([
    [1120 - 92 - 24 - 212, true],
    [1120 - 92 - 24, false],
  ]);
});

it('a tapped chest on the ladder reports its index', () => {
  const onTap = vi.fn();
  const node = show(ladder('ladder', 3));
  const steps = [Done, Ready, Locked].map((state, i) => ({ at: 10 * (i + 1), state }));
  node.getComponent(Ladder)!.data = { value: 20, steps, onTap };
  runFrame(0);
  tap(node, 'ladderStep1');
  expect(onTap.mock.calls).toEqual([[1]]);
  expect(texts(node)).toEqual(['20', '10', '20', '30']);
});

it('all tabs have the font size that fits the longest word', () => {
  const bar = show(tabBar('tabs', 4)).getComponent(TabBarComponent)!;
  const sizes = (...words: string[]) => {
    bar.setData(words.map((text, index) => ({ index, text })));
    return new Set(bar.node.getComponentsInChildren(Label).map((label) => label.maxFontSize));
  };
  expect(sizes('全部', '装备')).toEqual(new Set([28]));
  expect(sizes('全部', '每周任务')).toEqual(new Set([24]));
  const [size, ...others] = sizes('All', 'Extraordinarily', 'Tasks');
  expect([size < 20, others]).toEqual([true, []]);
});
