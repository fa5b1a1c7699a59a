import { beforeEach, describe, expect, it } from 'vitest';
import { use } from '#engine/prefab/build';
import { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';
import { CellFactory } from '#framework/view/list/CellFactory';
import { TabBarComponent, type TabEntry } from '#framework/view/list/TabBarComponent';

class Tab extends BaseComponent {
  data!: TabEntry;
  onClickCallbackFromTabBar: ((index: number) => void) | undefined;
}

const { NONE } = TabBarComponent;
let bar: TabBarComponent;
let called: [number, TabEntry | undefined][] = [];

beforeEach(() => {
  bar = new Node().addComponent(TabBarComponent, { cells: new CellFactory({ parts: [use(Tab)] }) });
  called = [];
  bar.onItemSelectCallback = (index, entry) => called.push([index, entry]);
});

const entries = (...indices: number[]): TabEntry[] => indices.map((index) => ({ index }));
const tabs = () =>
  bar.node.children.filter((node) => node.active).map((node) => node.getComponent(Tab) as Tab);
/** The indices of the tabs, with an asterisk after the selected one. */
const state = () =>
  tabs()
    .map(({ data }) => (data.isSelected ? `${data.index}*` : `${data.index}`))
    .join(' ');
const tap = (place: number) => tabs()[place].onClickCallbackFromTabBar?.(tabs()[place].data.index);

describe('tabs', () => {
  it.each<[string, Partial<TabBarComponent>, TabEntry[], string]>([
    ['on the first entry', {}, entries(7, 8), '7* 8'],
    ['on the one that is marked', {}, [{ index: 7 }, { index: 8, isSelected: true }], '7 8*'],
    ['on the one that was set before', { currentIndex: 8 }, entries(7, 8), '7 8*'],
    ['on the first when the one that was set is missing', { currentIndex: 9 }, entries(7, 8), '7* 8'],
    ['without a selection', { defaultSelectNone: true }, entries(7, 8), '7 8'],
    ['without a selection, as it was set', { currentIndex: NONE }, entries(7, 8), '7 8'],
  ])('start %s, without a callback', (_title, settings, data, expected) => {
    Object.assign(bar, settings);
    bar.setData(data);
    expect([state(), called]).toEqual([expected, []]);
  });

  it('call back for taps and for code, also for the one that is selected', () => {
    const data = entries(7, 8);
    bar.setData(data);
    tap(1);
    tap(1);
    bar.setIndex(7);
    bar.setIndex(NONE);
    expect(called).toEqual([
      [8, data[1]],
      [8, data[1]],
      [7, data[0]],
      [NONE, undefined],
    ]);
    expect([state(), bar.currentIndex]).toEqual(['7 8', NONE]);
  });

  it('can be deselected by a second tap if that is allowed', () => {
    bar.canDisselect = true;
    bar.setData(entries(7, 8));
    tap(0);
    expect([called, state()]).toEqual([[[NONE, undefined]], '7 8']);
  });

  it('only show their states while the bar is off', () => {
    bar.setData(entries(7, 8));
    bar.enabled = false;
    tap(1);
    expect([called, state()]).toEqual([[], '7* 8']);
  });

  it('are added and removed with the entries, and keep the selection', () => {
    bar.setData(entries(7, 8, 9));
    bar.setIndex(8);
    bar.setData(entries(8, 5));
    expect(state()).toBe('8* 5');
  });
});
