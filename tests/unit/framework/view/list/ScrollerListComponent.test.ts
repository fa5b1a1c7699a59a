import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { TouchDispatcher } from '#engine/input/TouchDispatcher';
import type { Point } from '#engine/math/geometry';
import { buildNode, link, type NodeSpec, use } from '#engine/prefab/build';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { ScrollEvent, ScrollView } from '#engine/ui/ScrollView';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { GameButton } from '#extension/game/GameButton';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListEvent } from '#framework/view/list/Cell';
import { CellFactory } from '#framework/view/list/CellFactory';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UIAnimationScale } from '#framework/view/list/UIAnimationScale';
import { clock } from '#runtime/Clock';

const scene = new Node('scene');
scene.becomeRoot();
const touches = new TouchDispatcher(() => scene);

interface Row {
  id: number;
  alterOptiId?: string;
}

let drawn: number[] = [];
class RowCell extends BaseItemRender<Row> {
  override dataChanged(): void {
    this.node.name = `row ${this.data.id}${this.isSelect ? ' chosen' : ''}`;
    drawn.push(this.data.id);
  }
}

/** A list of 100 by 500 with rows of 100 by 50. */
function make(
  settings: Partial<ScrollerListComponent> = {},
  parts: NodeSpec['parts'] = [],
): ScrollerListComponent {
  const content: NodeSpec = { name: 'content', anchor: [0.5, 1] };
  const empty: NodeSpec = { name: 'empty' };
  const spec: NodeSpec = { size: [100, 50], parts: [use(RowCell), ...parts] };
  const node = buildNode({
    size: [100, 500],
    parts: [
      use(ScrollView, { content: link(content) }),
      use(ScrollerListComponent, { cells: new CellFactory(spec), emptyNode: link(empty), ...settings }),
    ],
    children: [content, empty],
  });
  scene.addChild(node);
  return node.getComponent(ScrollerListComponent) as ScrollerListComponent;
}

const rows = (count: number, from = 0): Row[] => Array.from({ length: count }, (_, i) => ({ id: from + i }));
const shown = (list: ScrollerListComponent) => list.itemNodes.map((node) => Number(node.name.split(' ')[1]));
const range = (from: number, end: number) => Array.from({ length: end - from }, (_, i) => from + i);

beforeEach(() => {
  vi.spyOn(AudioMgr.Ins, 'playSound').mockImplementation(() => {});
  scene.destroyAllChildren();
  drawn = [];
});
afterEach(() => vi.restoreAllMocks());

describe('a long list', () => {
  it('builds only the cells in sight and uses them again', () => {
    const list = make();
    const content = list.scrollerView.content;
    list.dataProvider = rows(10_000);
    runFrame(0);
    expect([shown(list), content.childrenCount, content.height]).toEqual([range(0, 10), 10, 500_000]);
    for (const y of [30, 5000, 77_777, 400_020]) {
      list.scrollerView.scrollToOffset({ x: 0, y });
      runFrame(0);
      const first = Math.floor(y / 50);
      expect(shown(list)).toEqual(range(first, y % 50 ? first + 11 : first + 10));
      const top = list.getItemByIndex(first)?.toWorld().y;
      expect(top).toBe(250 - 25 + (y % 50));
    }
    expect(content.childrenCount).toBe(11);
  });

  it('draws a row once when it comes into sight, and none while nothing moves', () => {
    const list = make();
    list.dataProvider = rows(100);
    runFrame(0);
    list.scrollerView.scrollToOffset({ x: 0, y: 50 });
    runFrame(0);
    runFrame(0);
    expect(drawn).toEqual(range(0, 11));
  });

  it('scrolls to any row, but not beyond the end', () => {
    const list = make();
    list.dataProvider = rows(100);
    const seen = [3, 95, 500].map((index) => {
      list.scrollToIndex(index);
      runFrame(0);
      return [list.scrollerView.getScrollOffset().y, list.beginShowIndex, list.endShowIndex];
    });
    expect(seen).toEqual([
      [150, 3, 13],
      [4500, 90, 100],
      [4500, 90, 100],
    ]);
    list.scrollToIndex(0, 0.2);
    runFrame(0.1);
    expect(list.scrollerView.getScrollOffset().y).toBeGreaterThan(0);
    runFrame(0.1);
    expect(list.scrollerView.getScrollOffset().y).toBe(0);
    expect(list.getItemPosition(99)).toEqual({ x: 0, y: -4975 });
  });

  it('counts the last row as shown only when all of it is in view', () => {
    const list = make();
    list.dataProvider = rows(12);
    const ends = [0, 60, 100].map((y) => {
      list.scrollerView.scrollToOffset({ x: 0, y });
      runFrame(0);
      return list.endShowIndex;
    });
    expect(ends).toEqual([10, 11, 12]);
  });

  it('leaves scrolling switched off when it gets new rows', () => {
    const list = make();
    list.scrollerView.vertical = false;
    list.dataProvider = rows(100);
    expect(list.scrollerView.vertical).toBe(false);
  });
});

describe('new rows', () => {
  it('start at the top; replaced ones keep the scroll position', () => {
    const list = make();
    const ended = vi.fn();
    list.node.on(ScrollEvent.End, ended);
    list.dataProvider = rows(100);
    list.scrollToIndex(40);
    runFrame(0);
    list.replaceAll(rows(100, 1000));
    runFrame(0);
    expect([list.scrollerView.getScrollOffset().y, shown(list)]).toEqual([2000, range(1040, 1050)]);
    list.replaceAll(rows(20));
    runFrame(0);
    expect([list.scrollerView.getScrollOffset().y, shown(list)]).toEqual([500, range(10, 20)]);
    ended.mockClear();
    list.dataProvider = rows(100);
    runFrame(0);
    expect([list.scrollerView.getScrollOffset().y, shown(list)]).toEqual([0, range(0, 10)]);
    // Otherwise screens that load more rows at the end of a scroll would load again and again.
    expect(ended).not.toHaveBeenCalled();
  });

  it('keep the cells of equal keys', () => {
    const keyed = (...ids: string[]) => ids.map((alterOptiId, id) => ({ id, alterOptiId }));
    const list = make();
    list.dataProvider = keyed('a', 'b', 'c');
    runFrame(0);
    const [a, b, c] = list.itemNodes;
    list.replaceAll(keyed('c', 'x', 'a'));
    runFrame(0);
    expect(list.itemNodes).toEqual([c, b, a]);
    expect(list.itemNodes.map((node) => node.y)).toEqual([-25, -75, -125]);
  });

  it('that replace a single one redraw only that row', () => {
    const list = make();
    list.dataProvider = rows(100);
    runFrame(0);
    drawn = [];
    list.updateItem(2, { id: 77 });
    list.updateOneItem(50, { id: 88 });
    runFrame(0);
    expect([drawn, list.getItemByIndex(2)?.name, list.getItemByIndex(50)]).toEqual([
      [77],
      'row 77',
      undefined,
    ]);
  });

  it('show the empty view when there are none', () => {
    const list = make();
    const empty = list.emptyNode as Node;
    const seen = [undefined, rows(1), []].map((value) => {
      list.dataProvider = value;
      runFrame(0);
      return [empty.active, list.beginShowIndex, list.endShowIndex];
    });
    expect(seen).toEqual([
      [true, -1, -1],
      [false, 0, 1],
      [true, -1, -1],
    ]);
    list.clearForLoading();
    list.node.height = 400;
    runFrame(0);
    expect(empty.active).toBe(false);
  });

  it('may be set while the list is hidden', () => {
    const list = make();
    list.node.active = false;
    list.dataProvider = rows(100);
    runFrame(0);
    expect(drawn).toEqual([]);
    list.node.active = true;
    runFrame(0);
    expect(drawn).toEqual(range(0, 10));
  });

  it('dispatch an event once all cells are drawn, also over several frames', () => {
    const list = make({ delayFrame: 3 });
    const finished = vi.fn(() => expect(drawn.length).toBe(10));
    list.node.on(ListEvent.ShowNodeUpdateFinish, finished);
    list.dataProvider = rows(100);
    const counts = [0, 1, 2, 3].map(() => {
      runFrame(0.02);
      return drawn.length;
    });
    expect([counts, finished.mock.calls.length]).toEqual([[4, 8, 10, 10], 1]);
  });
});

describe('a row', () => {
  it('is tapped, but not by its button', () => {
    const list = make();
    list.dataProvider = rows(100);
    runFrame(0);
    const node = list.getItemByIndex(5) as Node;
    const button = node.addChild(new Node());
    button.setSize(20, 50);
    button.addComponent(BlockInputEvents);
    const tapped: unknown[] = [];
    const onTap = (source: unknown, values: unknown[]) => tapped.push(source === list, ...values);
    list.addItemTouchEvent(onTap, list);
    const tap = (x: number) => {
      touches.begin(1, { x, y: -25 });
      touches.end(1, { x, y: -25 });
    };
    tap(0);
    expect(tapped).toEqual([]);
    tap(30);
    expect(tapped).toEqual([true, 5, { id: 5 }, node]);
    list.removeItemTouchEvent(onTap, list);
    tap(30);
    expect(tapped).toHaveLength(4);
  });

  it.each([
    ['with', (id: unknown) => `${id}`],
    ['without', () => undefined],
  ])('%s a key is tapped although an answer draws the same rows anew meanwhile', (_title, keyFor) => {
    const list = make();
    const show = () => {
      list.setData(rows(20).map((row) => ({ ...row, alterOptiId: keyFor(row.id) })));
      runFrame(0);
    };
    show();
    const tapped: unknown[] = [];
    list.addItemTouchEvent((_, [index]) => tapped.push(index));
    touches.begin(1, { x: 0, y: 225 });
    show();
    touches.end(1, { x: 0, y: 225 });
    expect(tapped).toEqual([0]);
  });

  it('that has moved under the finger since the last tap is not reached by the second half of a double tap', () => {
    const list = make();
    const show = (from: number) => {
      list.replaceAll(rows(20, from).map((row) => ({ ...row, alterOptiId: `${row.id}` })));
      runFrame(0);
    };
    const tapped: number[] = [];
    list.addItemTouchEvent((_, [, record]) => tapped.push((record as Row).id));
    const tap = (time: number) => {
      touches.begin(1, { x: 0, y: -25 }, time);
      touches.end(1, { x: 0, y: -25 }, time + 0.05);
      return [...tapped];
    };
    show(0);
    const afterTaps = [tap(1), tap(1.2)];
    show(1);
    afterTaps.push(tap(1.4), tap(1.8));
    expect(afterTaps).toEqual([[5], [5, 5], [5, 5], [5, 5, 6]]);
  });

  it('is selected by the list, and stays so out of sight; new rows have no selection', () => {
    const list = make();
    list.dataProvider = rows(100);
    runFrame(0);
    list.setItemSelect(1, true);
    list.scrollToIndex(50);
    runFrame(0);
    expect(list.itemNodes.some((node) => node.name.includes('chosen'))).toBe(false);
    list.scrollToIndex(0);
    runFrame(0);
    expect(list.itemNodes.map((node) => node.name).slice(0, 3)).toEqual(['row 0', 'row 1 chosen', 'row 2']);
    list.dataProvider = rows(100);
    runFrame(0);
    expect(list.getItemByIndex(1)?.name).toBe('row 1');
  });

  it('passes its selection event on to the list', () => {
    const list = make();
    const heard = vi.fn();
    list.node.on(ListEvent.ListItemTouched, heard);
    list.dataProvider = rows(3);
    runFrame(0);
    list.getItemByIndex(2)?.emit(ListEvent.ListItemTouched, 2, true);
    expect(heard).toHaveBeenCalledWith(2, true);
  });
});

describe('rows that move while a finger comes down', () => {
  let tapped: number[];
  class ButtonCell extends BaseItemRender<Row> {
    private readonly ui = this.parts({ button: GameButton });
    override onEnable(): void {
      super.onEnable();
      this.onTap(this.ui.button, () => tapped.push(this.data.id));
    }
  }
  const button: NodeSpec = { name: 'button', size: [40, 30], parts: [use(GameButton)] };
  const cells = new CellFactory({ size: [100, 50], parts: [use(ButtonCell)], children: [button] });
  let list: ScrollerListComponent;
  let ids: number[];
  const show = (next: number[]) => {
    ids = next;
    list.replaceAll(ids.map((id) => ({ id, alterOptiId: `${id}` })));
    runFrame(0);
  };
  const placeOf = (id: number) => list.getItemByIndex(ids.indexOf(id))?.toWorld() as Point;
  /** Taps with a finger that slips a little. */
  const tap = ({ x, y }: Point) => {
    const time = clock.now() / 1000;
    touches.begin(1, { x, y }, time);
    touches.end(1, { x: x + 10, y }, time);
  };
  const remove = (id: number) => show(ids.filter((other) => other !== id));
  const sink = (id: number) => show([...ids.filter((other) => other !== id), id]);

  beforeEach(async () => {
    clock.takeOver();
    tapped = [];
    list = make({ cells });
    show(range(0, 14));
    await clock.advance(1000);
  });

  /** Taps a row every half second, at a place chosen 0.25 seconds before. The answer moves the row after a delay. */
  async function tapRows(order: number[], choose: (id: number) => Point, move: typeof remove, delay: number) {
    for (const id of order) {
      const place = choose(id);
      await clock.advance(250);
      tap(place);
      clock.after(delay, () => move(id));
      await clock.advance(250);
    }
    await clock.advance(1000);
  }

  it.each([
    ['leaves', 0.3, remove],
    ['sinks to the end', 0.4, sink],
    ['leaves', 1, remove],
  ])(
    'are reached one after another, although each %s %s seconds after its tap',
    async (_title, delay, move) => {
      await tapRows(range(0, 6), placeOf, move, delay);
      expect(tapped).toEqual(range(0, 6));
    },
  );

  it.each([
    ['leave', 0.1, remove],
    ['sink to the end', 0.4, sink],
  ])(
    'are reached at the same place, as those before %s %s seconds after their tap',
    async (_title, delay, move) => {
      const first = placeOf(0);
      await tapRows(range(0, 6), () => first, move, delay);
      expect(tapped).toEqual(range(0, 6));
    },
  );

  it('are reached on the way up from the end of the list, which becomes shorter', async () => {
    list.scrollToIndex(13);
    runFrame(0);
    const order = [12, 11, 10, 9, 8];
    await tapRows(order, placeOf, remove, 0.3);
    expect(tapped).toEqual(order);
  });

  it('are reached after two answers, each of which moves the content', async () => {
    list.scrollToIndex(13);
    runFrame(0);
    const place = placeOf(10);
    for (const id of [6, 7]) {
      remove(id);
      await clock.advance(100);
    }
    tap(place);
    expect(tapped).toEqual([10]);
  });

  it.each([
    ['a row above it leaves', 3, [9, 5]],
    ['it leaves, and the next row gets its cell and place', 9, [5]],
  ])(
    'are tapped by two thumbs that are lifted after the answer, as far as they are still there: %s',
    async (_title, gone, expected) => {
      const places = [placeOf(9), placeOf(5)];
      places.forEach((place, id) => {
        touches.begin(id, place);
      });
      remove(gone);
      places.forEach((place, id) => {
        touches.end(id, place);
      });
      expect(tapped).toEqual(expected);
    },
  );

  it('are not tapped in place of one that has just gone', async () => {
    const place = placeOf(3);
    remove(3);
    tap(place);
    expect(tapped).toEqual([]);
    await clock.advance(400);
    tap(place);
    expect(tapped).toEqual([4]);
  });

  it('are tapped once by a double tap', async () => {
    const place = placeOf(3);
    remove(0);
    await clock.advance(200);
    tap(place);
    await clock.advance(150);
    tap(place);
    expect(tapped).toEqual([3]);
  });
});

describe('the opening animation of rows', () => {
  const openAnimation = use(UIAnimationScale, { openDuration: 0.2 });
  let done: [number, boolean][];

  function makeAnimatedList(settings: Partial<ScrollerListComponent> = {}): ScrollerListComponent {
    const list = make({ animationInterval: 0.1, ...settings }, [openAnimation]);
    done = [];
    list.setItemOpenAniCompleteCallback((index, all) => done.push([index, all]));
    list.dataProvider = rows(3);
    runFrame(0);
    return list;
  }

  it('runs row by row, and reports its end', () => {
    const list = makeAnimatedList();
    expect([list.itemNodes.map((node) => node.opacity), list.hasPlayAnimation]).toEqual([[0, 0, 0], true]);
    for (let i = 0; i < 5; i++) runFrame(0.1);
    expect(done).toEqual([
      [0, false],
      [1, false],
      [2, true],
    ]);
    expect(list.itemNodes.map((node) => [node.opacity, node.scale])).toEqual(Array(3).fill([255, 1]));
    list.replaceAll(rows(4));
    runFrame(0);
    expect(list.itemNodes[3].opacity).toBe(255);
    list.hasPlayAnimation = false;
    list.replaceAll(rows(5));
    runFrame(0);
    expect(list.itemNodes.map((node) => node.opacity)).toEqual([0, 0, 0, 0, 0]);
  });

  it.each<[string, (list: ScrollerListComponent) => void]>([
    ['when the list is hidden meanwhile', ({ node }) => Object.assign(node, { active: false })],
    ['when fewer rows come meanwhile', (list) => list.replaceAll([])],
  ])('reports its end also %s', (_title, act) => {
    act(makeAnimatedList());
    expect(done.at(-1)?.[1]).toBe(true);
  });

  it('reports no end for replaced rows', () => {
    const list = makeAnimatedList();
    list.dataProvider = rows(3);
    expect(done).toEqual([]);
  });
});

describe('a grid', () => {
  it('fills its width and distributes the remaining space', () => {
    const list = make({ spacingX: 10, spacingY: 5, paddingTop: 20 });
    list.node.width = 330;
    list.dataProvider = rows(100);
    runFrame(0);
    expect(list.itemNodes.slice(0, 4).map(({ x, y }) => [x, y])).toEqual([
      [-110, -45],
      [0, -45],
      [110, -45],
      [-110, -100],
    ]);
    expect(list.scrollerView.content.height).toBe(20 + 34 * 55 - 5);
  });

  it('enlarges its cells with its window, also existing ones', () => {
    const list = make({ lines: 4, tallest: 140, spacingY: 10, paddingTop: 10 });
    list.dataProvider = rows(4);
    const heights = (height: number) => {
      list.node.height = height;
      runFrame(0);
      return [...new Set(list.itemNodes.map((node) => node.height)), list.scrollerView.content.height];
    };
    expect(heights(200)).toEqual([50, 240]);
    expect(heights(440)).toEqual([100, 440]);
    expect(heights(900)).toEqual([140, 600]);
  });

  it('can scroll horizontally', () => {
    const list = make({ vertical: false, spacingX: 10 });
    Object.assign(list.node, { width: 300, height: 50 });
    list.dataProvider = rows(100);
    list.scrollToIndex(10);
    runFrame(0);
    expect([list.scrollerView.getScrollOffset().x, shown(list)]).toEqual([-1100, [10, 11, 12]]);
    expect(list.getItemByIndex(10)?.toWorld()).toEqual({ x: -100, y: 0 });
  });
});
