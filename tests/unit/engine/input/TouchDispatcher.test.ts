import { beforeEach, describe, expect, it } from 'vitest';
import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { type EventTouch, TouchType } from '#engine/input/EventTouch';
import { TouchDispatcher } from '#engine/input/TouchDispatcher';
import { Mask } from '#engine/render/Mask';
import { Node } from '#engine/scene/Node';
import { ScrollView } from '#engine/ui/ScrollView';

const scene = new Node('scene');
scene.becomeRoot();
const touches = new TouchDispatcher(() => scene);
let log: string[] = [];

/** Adds a node of 100 by 100 that logs its touch events. */
function addNode(name: string, parent = scene, x = 0, y = 0): Node {
  const node = parent.addChild(new Node(name));
  node.setSize(100, 100);
  node.setPosition(x, y);
  for (const type of Object.values(TouchType)) {
    node.on(type, (value) => {
      const touch = value as EventTouch;
      const what = touch.simulated ? 'taken' : type.replace('touch-', '');
      log.push(`${(touch.currentTarget as Node).name} ${what}`);
    });
  }
  return node;
}

const at = (x: number, y = 0) => ({ x, y });

/** Presses at the first place, moves to the others and lifts. Returns the logged events. */
function swipe(...places: { x: number; y: number }[]): string[] {
  log = [];
  touches.begin(1, places[0]);
  for (const place of places.slice(1)) touches.move(1, place);
  touches.end(1, places.at(-1) as never);
  return log;
}

beforeEach(() => {
  scene.destroyAllChildren();
  scene.setSize(1000, 1000);
});

describe('a touch', () => {
  it('goes to the topmost node that listens, then to its ancestors', () => {
    const below = addNode('below');
    const card = addNode('card');
    addNode('button', card).addChild(new Node('picture')).setSize(100, 100);
    expect(swipe(at(0))).toEqual(['button start', 'card start', 'button end', 'card end']);
    below.zIndex = 1;
    expect(swipe(at(0))).toEqual(['below start', 'below end']);
  });

  it('stays with its node until it is lifted, which is an end over the node and a cancel elsewhere', () => {
    const node = addNode('a');
    addNode('b', scene, 200);
    expect(swipe(at(0), at(200), at(10))).toEqual(['a start', 'a move', 'a move', 'a end']);
    expect(swipe(at(0), at(200))).toEqual(['a start', 'a move', 'a cancel']);
    // The current scale counts: a pressed button is smaller.
    node.scale = 0.5;
    expect(swipe(at(0), at(40)).at(-1)).toBe('a cancel');
  });

  it.each([
    ['stays in place', 0, 0, 'end'],
    ['trembles', 4, 0, 'end'],
    ['slides off', 20, 0, 'cancel'],
    ['stays while the button moves away', 0, 60, 'cancel'],
  ])('near the edge of a button that shrinks below the finger: one that %s', (_title, slip, move, last) => {
    const node = addNode('a');
    log = [];
    touches.begin(1, at(49));
    node.scale = 0.9;
    node.x -= move;
    touches.end(1, at(49 + slip));
    expect(log).toEqual(['a start', `a ${last}`]);
  });

  it.each<[string, Partial<Node>]>([
    ['is hidden', { active: false }],
    ['is fully transparent', { opacity: 0 }],
    ['is covered', { drawn: false }],
    ['takes no touches', { touchless: true }],
  ])('goes to what lies below when the node in front %s', (_title, change) => {
    addNode('back');
    const group = scene.addChild(new Node());
    addNode('front', group);
    expect(swipe(at(0))[0]).toBe('front start');
    Object.assign(group, change);
    expect(swipe(at(0))).toEqual(['back start', 'back end']);
    Object.assign(group, { active: true, opacity: 255, drawn: true, touchless: false });
    Object.assign(group.children[0], change);
    expect(swipe(at(0))).toEqual(['back start', 'back end']);
  });

  it('is accepted or refused by the touch rule of a node, which is called once, and not for its children', () => {
    const back = addNode('back');
    const cover = scene.addChild(new Node('cover'));
    cover.setSize(100, 100);
    addNode('skip', cover, 90);
    const asked: number[] = [];
    cover.touchRule = ({ x }) => {
      asked.push(x);
      return x > 20;
    };
    expect([swipe(at(0)), swipe(at(30)), swipe(at(49))[0], swipe(at(-60))]).toEqual([
      ['back start', 'back end'],
      [],
      'skip start',
      [],
    ]);
    expect(asked).toEqual([0, 30]);
    // The mouse wheel neither scrolls what lies below the node, nor calls the rule.
    const content = back.addChild(new Node());
    content.setSize(100, 500);
    const list = back.addComponent(ScrollView, { content });
    touches.wheel(at(0), 0, 50);
    expect([list.getScrollOffset().y, asked.length]).toEqual([0, 2]);
  });

  it('reaches nothing that a mask cuts off', () => {
    const window = addNode('window');
    addNode('cell', window, 80);
    expect(swipe(at(100))[0]).toBe('cell start');
    const mask = window.addComponent(Mask);
    expect([swipe(at(100)), swipe(at(45))[0]]).toEqual([[], 'cell start']);
    mask.enabled = false;
    expect(swipe(at(100))[0]).toBe('cell start');
  });

  it('ends at an input blocker, which needs no listener of its own', () => {
    addNode('back');
    const group = addNode('group');
    const plain = group.addChild(new Node('plain'));
    plain.setSize(50, 50);
    const blocker = plain.addComponent(BlockInputEvents);
    expect(swipe(at(0))).toEqual([]);
    addNode('inner', plain);
    expect(swipe(at(0))).toEqual(['inner start', 'inner end']);
    blocker.enabled = false;
    expect(swipe(at(0))).toEqual(['inner start', 'group start', 'inner end', 'group end']);
  });

  it('is cancelled for a node that has been hidden or destroyed meanwhile', () => {
    const group = addNode('group');
    const node = addNode('node', group);
    log = [];
    touches.begin(1, at(0));
    node.active = false;
    touches.end(1, at(0));
    expect(log.slice(2)).toEqual(['node cancel', 'group cancel']);
    node.active = true;
    touches.begin(1, at(0));
    node.destroy();
    expect(() => touches.end(1, at(0))).not.toThrow();
  });

  it('taps nothing if it was that of the hand that holds the phone, while another finger tapped', () => {
    addNode('panel');
    addNode('button', scene, 200);
    log = [];
    const thumbTaps = (rest: number) => {
      log = [];
      touches.begin(1, at(0), 0);
      touches.begin(2, at(200), rest);
      touches.end(2, at(200), rest + 0.1);
      touches.end(1, at(0), rest + 0.2);
      return log.slice(2);
    };
    expect(thumbTaps(2)).toEqual(['button end', 'panel taken']);
    expect(thumbTaps(0.2)).toEqual(['button end', 'panel end']);
  });

  it('can be cancelled for all fingers', () => {
    addNode('a');
    addNode('b', scene, 200);
    log = [];
    touches.begin(1, at(0));
    touches.begin(2, at(200));
    touches.cancelAll();
    touches.end(1, at(0));
    expect(log).toEqual(['a start', 'b start', 'a taken', 'b taken']);
  });

  it('has its current, previous and first position, in the world and in a node', () => {
    const node = addNode('a', scene, 10, 20);
    node.angle = 90;
    const seen: unknown[] = [];
    node.on(TouchType.TOUCH_MOVE, (value) => {
      const touch = value as EventTouch;
      seen.push(touch.startLocation, touch.previous, touch.location, touch.locationIn());
    });
    swipe(at(0), at(20, 20));
    expect(seen).toEqual([at(0), at(0), at(20, 20), { x: expect.closeTo(0), y: expect.closeTo(-10) }]);
  });
});

describe('a scroll view', () => {
  /** Adds a scroll view of 100 by 100 whose content has the given size. */
  function addScrollView(name: string, parent: Node, width: number, height: number): ScrollView {
    const node = addNode(name, parent);
    const content = node.addChild(new Node('content'));
    content.setAnchor(0.5, 1);
    content.setSize(width, height);
    const isWide = width > 100;
    return node.addComponent(ScrollView, { content, horizontal: isWide, vertical: !isWide });
  }

  it('takes a drag over: the child gets a cancel marked as simulated, the view itself the end', () => {
    const list = addScrollView('list', scene, 100, 500);
    const cell = addNode('cell', list.content, 0, -50);
    addNode('button', cell).addComponent(BlockInputEvents);
    expect(swipe(at(0), at(0, 8))).toEqual(['button start', 'button move', 'button end']);
    expect(swipe(at(0), at(0, 8), at(0, 30), at(0, 400))).toEqual([
      'button start',
      'button move',
      'button taken',
      'list move',
      'list end',
    ]);
    expect(list.getScrollOffset().y).toBeGreaterThan(0);
  });

  it('can be scrolled while another finger rests on it, which then taps nothing', () => {
    const list = addScrollView('list', scene, 100, 500);
    addNode('cell', list.content, 0, -50);
    log = [];
    touches.begin(1, at(0, -20));
    touches.begin(2, at(0));
    touches.move(2, at(0, 20));
    touches.move(2, at(0, 30));
    touches.end(2, at(0, 30));
    touches.end(1, at(0, -20));
    expect(log.filter((line) => line.startsWith('cell'))).toEqual([
      'cell start',
      'cell start',
      'cell taken',
      'cell taken',
    ]);
    expect(list.getScrollOffset().y).toBe(30);
  });

  it("leaves drags in a direction in which it can't scroll to the next view outside it", () => {
    const pages = addScrollView('pages', scene, 500, 100);
    const list = addScrollView('list', pages.content, 100, 500);
    list.node.setPosition(-200, -50);
    const short = addScrollView('short', list.content, 100, 100);
    short.node.setPosition(0, -50);
    const moved = () =>
      [pages, list, short].map((view) => Math.abs(view.getScrollOffset().x + view.getScrollOffset().y));
    expect(swipe(at(0), at(0, 20), at(0, 40)).slice(-2)).toEqual(['list end', 'pages end']);
    expect(moved()).toEqual([0, 40, 0]);
    list.stop();
    expect(swipe(at(0), at(-20), at(-40)).at(-1)).toBe('pages end');
    expect(moved()).toEqual([40, 40, 0]);
  });

  it('lets its cells be touched while scrolling is off', () => {
    const list = addScrollView('list', scene, 100, 500);
    addNode('cell', list.content, 0, -50);
    list.vertical = false;
    expect(swipe(at(0), at(0, 40))).toEqual(
      ['start', 'move', 'end'].flatMap((step) => [`cell ${step}`, `list ${step}`]),
    );
    expect(list.getScrollOffset().y).toBe(0);
  });

  it('is scrolled by the mouse wheel, and at its end passes it on to the view outside it', () => {
    const outer = addScrollView('outer', scene, 100, 500);
    const inner = addScrollView('inner', outer.content, 100, 160);
    inner.node.setPosition(0, -50);
    for (const expected of [
      [50, 0],
      [60, 0],
      [60, 50],
    ]) {
      touches.wheel(at(0), 0, 50);
      expect([inner.getScrollOffset().y, outer.getScrollOffset().y]).toEqual(expected);
    }
  });
});
