import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { tabItem } from '#assets/component/tabItem';
import { TabBarItemComponent, type TabItemData } from '#component/ui/tabbar/TabBarItemComponent';
import type { EventTouch } from '#engine/input/EventTouch';
import { buildNode } from '#engine/prefab/build';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { BtnEventType } from '#extension/components/BtnEventType';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { FakeLoads } from '../../extension/game/FakeLoads';

const scene = new Node('scene');
scene.becomeRoot();
let tab: TabBarItemComponent;
let taps: number[] = [];
const iconOf = () => tab.node.find('icon')!.getComponent(GameSprite)!;

beforeEach(() => {
  new FakeLoads();
  tab = scene.addChild(buildNode(tabItem({ icon: true }))).getComponent(TabBarItemComponent)!;
  taps = [];
  tab.onClickCallbackFromTabBar = (index) => taps.push(index);
});
afterEach(() => {
  tab.node.destroy();
  vi.restoreAllMocks();
});

it('listens for the red dot of its entry, also after it was hidden for a while', () => {
  const dots = new Set<number>();
  vi.spyOn(NoticeMgr.Ins, 'addNoticeListener').mockImplementation((type) => void dots.add(type));
  vi.spyOn(NoticeMgr.Ins, 'removeNoticeListener').mockImplementation((type) => void dots.delete(type));
  const seen: number[][] = [];
  const note = () => seen.push([...dots]);
  tab.data = { index: 1, notice: 5 };
  note();
  tab.data = { index: 1, notice: 7 };
  note();
  tab.node.active = false;
  note();
  tab.node.active = true;
  note();
  tab.data = { index: 1 };
  note();
  expect(seen).toEqual([[5], [7], [], [7], []]);
});

it('takes its pictures from its state; an entry without a background keeps the present one', () => {
  const pictures = (entry: Omit<TabItemData, 'index'>) => {
    tab.data = { index: 1, ...entry };
    const icon = iconOf();
    return [icon.node.active && icon.source, tab.ui.background.source];
  };
  const usual = tab.ui.background.source;
  expect(pictures({ icon: 'a', iconSelect: 'b' })).toEqual(['a', usual]);
  expect(pictures({ icon: 'a', iconSelect: 'b', isSelected: true })).toEqual(['b', usual]);
  expect(pictures({ iconSelect: 'b', background: 'c', backgroundSelected: 'd' })).toEqual([false, 'c']);
  expect(pictures({ background: 'c', backgroundSelected: 'd', isSelected: true })).toEqual([false, 'd']);
  expect(pictures({ background: '', isSelected: true })).toEqual([false, '']);
});

it('reports taps to its bar, unless its entry forbids them', () => {
  const toast = vi.spyOn(PopMgr.Ins, 'show').mockImplementation(() => {});
  const tap = (entry: TabItemData) => {
    tab.data = entry;
    tab.getComponent(GameButton)!.dispatchEvent(BtnEventType.OnTouchTap, {} as EventTouch);
  };
  tap({ index: 4, isSelected: true });
  tap({ index: 5, notAllowTap: true });
  tap({ index: 6, notAllowTap: true, notAllowTapTip: 'later' });
  tab.touchEnableWhenSelected = false;
  tap({ index: 7, isSelected: true });
  tap({ index: 8 });
  expect([taps, toast.mock.calls]).toEqual([[4, 8], [['later']]]); // biome-ignore format: pairs
});

it('moves its icon up and down while it is selected', () => {
  const icon = iconOf().node;
  const rest = icon.y;
  tab.data = { index: 1, icon: 'a', needFlowEffect: true, isSelected: true };
  for (const dt of [0, 0.25]) runFrame(dt);
  expect(icon.y).toBeCloseTo(rest + 7.5);
  tab.data = { index: 1, icon: 'a', needFlowEffect: true };
  expect(icon.y).toBe(rest);
});
