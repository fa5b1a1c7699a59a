import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { TouchType } from '#engine/input/EventTouch';
import { TouchDispatcher } from '#engine/input/TouchDispatcher';
import { frame, runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { PageEvent, PageView } from '#engine/ui/PageView';
import { ScrollEvent, ScrollView } from '#engine/ui/ScrollView';

const scene = new Node('scene');
scene.becomeRoot();
const touches = new TouchDispatcher(() => scene);
let view: ScrollView;
let events: string[] = [];

/** Adds a view of 100 by 100 to the centre of the scene. */
function make<T extends ScrollView>(
  type: new () => T,
  width: number,
  height: number,
  settings?: Partial<T>,
): T {
  const node = scene.addChild(new Node('view'));
  node.setSize(100, 100);
  const content = node.addChild(new Node('content'));
  content.setSize(width, height);
  const made = node.addComponent(type, { ...settings, content } as never);
  for (const type of [...Object.values(ScrollEvent), PageEvent.Turned])
    node.on(type, () => events.push(type));
  return made as T;
}

/** Runs frames, and advances the clock that measures the speed of fingers. */
function wait(seconds: number): void {
  for (let left = seconds; left > 1e-6; left -= 0.02) {
    vi.advanceTimersByTime(20);
    runFrame(0.02);
  }
}

/** Drags a finger through the places, one in each frame. If `lift` is set, lifts it at the last one. */
function drag(places: [number, number][], lift = true): void {
  touches.begin(1, { x: places[0][0], y: places[0][1] });
  for (const [x, y] of places.slice(1)) {
    wait(0.02);
    touches.move(1, { x, y });
  }
  const [x, y] = places.at(-1) as [number, number];
  if (lift) touches.end(1, { x, y });
}

/** Distance from the view's upper left corner to that of the content, to the right and down. */
function corner(): [number, number] {
  const { node, content } = view;
  const at = content.toWorld({
    x: -content.width * content.anchorX,
    y: content.height * (1 - content.anchorY),
  });
  const edge = node.toWorld({ x: -node.width * node.anchorX, y: node.height * (1 - node.anchorY) });
  return [at.x - edge.x, edge.y - at.y];
}

const eventsOf = (...types: string[]) => events.filter((type) => types.includes(type));

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['performance'] });
  scene.destroyAllChildren();
  view = make(ScrollView, 100, 500);
  events = [];
});
afterEach(() => vi.useRealTimers());

describe('offsets', () => {
  it('count from the upper left and stop at the ends', () => {
    expect([corner(), view.getMaxScrollOffset()]).toEqual([[0, 0], { x: 0, y: 400 }]);
    const places: [() => void, number][] = [
      [() => view.scrollToOffset({ x: 50, y: 120 }), 120],
      [() => view.scrollToOffset({ x: 0, y: 9000 }), 400],
      [() => view.scrollToPercentVertical(0.25), 300],
      [() => view.scrollToPercentVertical(3), 0],
      [() => view.scrollToBottom(), 400],
      [() => view.scrollToTop(), 0],
      [() => void Object.assign(view, { contentPosition: { x: 0, y: -40 } }), -40],
    ];
    for (const [scroll, y] of places) {
      scroll();
      expect([view.getScrollOffset(), corner()]).toEqual([{ x: 0, y }, [0, 0 - y]]);
    }
  });

  it('are negative to the right', () => {
    view = make(ScrollView, 300, 100, { horizontal: true, vertical: false });
    view.scrollToRight();
    expect([view.getScrollOffset(), corner()]).toEqual([{ x: -200, y: 0 }, [-200, 0]]);
  });

  it('stay when the sizes change, and are limited when the content becomes shorter', () => {
    view.scrollToOffset({ x: 0, y: 300 });
    view.content.height = 600;
    view.node.height = 150;
    expect(corner()).toEqual([0, -300]);
    view.content.height = 250;
    expect([view.getScrollOffset().y, corner()]).toEqual([100, [0, -100]]);
  });
});

describe('a scroll by code', () => {
  it.each([
    ['to another place', 200],
    ['to where it is', 0],
    ['beyond the end', 9000],
  ])('%s takes the given time, and reports its end after the call', (_title, y) => {
    view.scrollToOffset({ x: 0, y }, 0.3);
    expect(eventsOf(ScrollEvent.End)).toEqual([]);
    wait(0.4);
    expect([view.getScrollOffset().y, eventsOf(ScrollEvent.End)]).toEqual([
      Math.min(y, 400),
      [ScrollEvent.End],
    ]);
  });

  it('may be followed by another one from a listener of its end', () => {
    view.node.on(ScrollEvent.End, () => view.scrollToOffset({ x: 0, y: 50 }));
    view.scrollToOffset({ x: 0, y: 60 });
    expect(view.getScrollOffset().y).toBe(50);
  });
});

describe('a finger', () => {
  it('moves the content, half as far beyond its end, from where it springs back', () => {
    drag(
      [
        [0, 0],
        [0, 20],
        [0, 40],
      ],
      false,
    );
    expect(view.getScrollOffset().y).toBe(40);
    touches.move(1, { x: 0, y: -20 });
    expect([view.getScrollOffset().y, view.isDragging]).toEqual([10, true]);
    touches.end(1, { x: 0, y: -20 });
    view.contentPosition = { x: 0, y: 0 };
    events = [];
    drag([
      [0, 0],
      [0, -20],
      [0, -40],
    ]);
    expect(view.getScrollOffset().y).toBe(-20);
    wait(1);
    expect([view.getScrollOffset().y, events[0], events.at(-1)]).toEqual([
      0,
      ScrollEvent.Start,
      ScrollEvent.End,
    ]);
    expect(frame.tweens.size).toBe(0);
  });

  it('follows turned, scaled and mirrored views as they are drawn', () => {
    Object.assign(view.node, { angle: 90, scaleX: 2, scaleY: 2 });
    drag(
      [
        [0, 0],
        [-20, 0],
        [-60, 0],
      ],
      false,
    );
    expect(view.getScrollOffset().y).toBeCloseTo(30);
    touches.cancelAll();
    Object.assign(view.node, { angle: 0, scaleY: -1 });
    view.contentPosition = { x: 0, y: 0 };
    drag(
      [
        [0, 0],
        [0, -30],
      ],
      false,
    );
    expect(view.getScrollOffset().y).toBeCloseTo(30);
    touches.cancelAll();
  });

  it('that moves by a millimetre during a tap doesn’t turn it into a drag', () => {
    const onTap = vi.fn();
    view.content.on(TouchType.TOUCH_END, onTap);
    drag([
      [0, 0],
      [0, 14],
    ]);
    expect([onTap.mock.calls.length, view.getScrollOffset().y]).toEqual([1, 0]);
  });

  it('throws the content, which slows down and stops at the end', () => {
    drag([
      [0, -40],
      [0, -20],
      [0, 0],
      [0, 20],
      [0, 40],
    ]);
    const releasedAt = view.getScrollOffset().y;
    wait(0.1);
    expect(view.getScrollOffset().y).toBeGreaterThan(releasedAt + 50);
    wait(3);
    expect(view.getScrollOffset().y).toBe(400);
    expect(view.isMoving).toBe(false);
  });

  it('throws at its own speed, even if a busy page receives few and late events', () => {
    const distances = [
      [0.02, 0.04, 0.06, 0.08],
      [0.15, 0.3],
    ].map((steps) => {
      view.scrollToTop();
      touches.begin(1, { x: 0, y: -40 }, 0);
      for (const time of steps) touches.move(1, { x: 0, y: -40 + time * 200 }, time);
      const [time] = steps.slice(-1);
      touches.end(1, { x: 0, y: -40 + time * 200 }, time);
      const { y } = view.getScrollOffset();
      wait(0.1);
      return Math.round(view.getScrollOffset().y - y);
    });
    expect(distances).toEqual([18, 18]);
  });

  it('that rests before it is lifted throws nothing', () => {
    drag(
      [
        [0, -40],
        [0, 0],
        [0, 40],
      ],
      false,
    );
    wait(0.3);
    touches.end(1, { x: 0, y: 40 });
    wait(1);
    expect(view.getScrollOffset().y).toBe(80);
  });

  it('that stops the content while it springs back lets it continue afterwards', () => {
    drag([
      [0, 0],
      [0, -40],
      [0, -49],
    ]);
    wait(0.1);
    touches.begin(1, { x: 0, y: 0 });
    const stoppedAt = view.getScrollOffset().y;
    wait(0.2);
    expect([stoppedAt < 0, view.getScrollOffset().y]).toEqual([true, stoppedAt]);
    touches.end(1, { x: 0, y: 0 });
    wait(1);
    expect(view.getScrollOffset().y).toBe(0);
  });

  it('drags on in place of another one that rests or is about to be lifted', () => {
    drag(
      [
        [0, 0],
        [0, 20],
      ],
      false,
    );
    touches.begin(2, { x: 0, y: 0 });
    touches.move(2, { x: 0, y: 10 });
    expect(view.getScrollOffset().y).toBe(20);
    touches.move(2, { x: 0, y: 45 });
    expect(view.getScrollOffset().y).toBe(55);
    touches.end(1, { x: 0, y: 20 });
    touches.move(2, { x: 0, y: 49 });
    expect([view.getScrollOffset().y, view.isDragging]).toEqual([59, true]);
    touches.end(2, { x: 0, y: 49 });
    expect(view.isDragging).toBe(false);
  });

  it('leaves the content of a view that is hidden meanwhile within its ends', () => {
    drag(
      [
        [0, 0],
        [0, -40],
      ],
      false,
    );
    view.node.active = false;
    touches.end(1, { x: 0, y: -40 });
    view.node.active = true;
    wait(0.1);
    expect(view.getScrollOffset().y).toBe(0);
  });
});

describe('a page view', () => {
  let pages: PageView;
  beforeEach(() => {
    scene.destroyAllChildren();
    pages = make(PageView, 0, 0);
    view = pages;
    for (let i = 0; i < 3; i++) pages.content.addChild(new Node());
    pages.arrange();
    wait(0.02);
    events = [];
  });

  it.each<[string, [number, number][], number]>([
    [
      'a short swipe leaves the page',
      [
        [0, 0],
        [-15, 0],
      ],
      0,
    ],
    [
      'a swipe turns the page',
      [
        [0, 0],
        [-12, 0],
        [-30, 0],
      ],
      1,
    ],
    [
      'a long swipe turns one page only',
      [
        [40, 0],
        [0, 0],
        [-49, 0],
      ],
      1,
    ],
    [
      'a swipe before the first page changes nothing',
      [
        [0, 0],
        [30, 0],
      ],
      0,
    ],
  ])('%s', (_title, swipe, page) => {
    drag(swipe);
    wait(0.5);
    expect([pages.currentPage, corner()[0]]).toEqual([page, 0 - page * 100]);
    expect(eventsOf(PageEvent.Turned)).toHaveLength(page);
  });

  it('turns a page with each of two quick swipes, also while the first page is still turning', () => {
    for (const page of [1, 2]) {
      drag([
        [40, 0],
        [20, 0],
        [5, 0],
      ]);
      expect(pages.currentPage).toBe(page);
      wait(0.06);
    }
  });

  it('never rests between two pages, wherever a finger stops it', () => {
    pages.turnTo(2);
    wait(0.1);
    drag([[0, 0]]);
    wait(0.5);
    expect([pages.currentPage, corner()[0]]).toEqual([2, -200]);
  });

  it('turns a page with each notch of a mouse wheel, and with each swipe on a trackpad, which rolls on for a second', () => {
    const notch = [[0, 100]];
    const swipe = Array.from({ length: 50 }, (_, i) => [-1, -Math.ceil(60 * 0.9 ** i)]);
    const turned = [notch, notch, swipe, swipe].map((events) => {
      for (const [dx, dy] of events) {
        touches.wheel({ x: 0, y: 0 }, dx, dy);
        wait(0.02);
      }
      wait(0.2);
      return pages.currentPage;
    });
    expect(turned).toEqual([1, 2, 1, 0]);
    expect(corner()[0]).toBeCloseTo(0);
  });

  it('keeps its page when the window changes', () => {
    pages.turnTo(1, 0);
    pages.node.width = 250;
    expect([corner()[0], pages.pages[1].toWorld().x]).toEqual([-250, 0]);
  });
});
