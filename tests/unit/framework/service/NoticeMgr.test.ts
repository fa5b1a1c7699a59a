import { beforeEach, describe, expect, it, vi } from 'vitest';
import { Sprite } from '#engine/render/Sprite';
import { settle } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import {
  type NoticeDot,
  NoticeMgr,
  NoticeOrder,
  type NoticePlace,
} from '#framework/service/notice/NoticeMgr';
import { showDot, showOwnDot } from '#framework/service/notice/showDot';
import { Hearing } from '#runtime/Hearing';
import { LogMgr } from '#runtime/LogMgr';

/** A fake dot that remembers whether it was returned to its pool. */
class Dot implements NoticeDot {
  root = new Node('dot');
  active = false;
  valueStr = '';
  isRecovered = false;
  initFromType(): void {}
  initFromCustom(): void {}
  setParent(node: Node | undefined): void {
    this.root.parent = node;
  }
  recover(): void {
    this.isRecovered = true;
    this.root.removeFromParent();
  }
}

let dots: Dot[] = [];
let notices: NoticeMgr;
const owner = { on: true, count: 3 };

beforeEach(() => {
  dots = [];
  notices = new NoticeMgr();
  notices.makeDot = () => {
    dots.push(new Dot());
    return dots.at(-1) as Dot;
  };
});

/** Adds a dot to a new node. Returns a function for the text on it, which is undefined while the dot is off. */
function addDot(type: number, place?: NoticePlace): () => string | undefined {
  const node = new Node();
  node.setSize(100, 50);
  notices.addNoticeListener(type, node, place);
  const dot = dots.at(-1) as Dot;
  return () => {
    settle();
    return dot.active ? dot.valueStr : undefined;
  };
}

describe('a red dot', () => {
  it.each<[string, boolean | number | undefined | null, string | undefined]>([
    ['on', true, ''],
    ['off', false, undefined],
    ['one', 1, ''],
    ['a number', 7, '7'],
    ['none', 0, undefined],
    ['nothing', undefined, undefined],
    ['less than nothing', -1, undefined],
  ])('follows a test that answers %s', (_title, answer, expected) => {
    notices.registerCB(1, () => answer, owner);
    expect([addDot(1)(), notices.isNoticeShow(1)]).toEqual([expected, expected !== undefined]);
  });

  it('calls its test on the owner with the last value, once for any number of updates', () => {
    const check = vi.fn(function (this: unknown) {
      return this === owner;
    });
    notices.registerCB(1, check, owner);
    const seen = addDot(1);
    notices.updateNotice(1, 'a');
    notices.updateNotice(1, 'b');
    expect([seen(), check.mock.calls]).toEqual(['', [['b']]]);
    expect([seen(), check.mock.calls.length]).toEqual(['', 1]);
  });

  it('is on for a parent while its own test or any descendant is on', () => {
    const lit = new Set<number>();
    for (const type of [1, 2, 3, 4]) notices.registerCB(type, () => lit.has(type), owner);
    notices.setChildType(1, 2);
    notices.setChildType(1, 2);
    notices.setChildType(2, [3, 4]);
    const seen = addDot(1);
    const states = [[3], [3, 4], [1, 3, 4], [4], []].map((types) => {
      lit.clear();
      for (const type of types) lit.add(type);
      for (const type of [1, 2, 3, 4]) notices.updateNotice(type);
      return seen();
    });
    expect(states).toEqual(['', '2', '3', '', undefined]);
  });

  it('may show no number, or count each child once', () => {
    notices.setChildType(1, [2, 3]);
    for (const type of [2, 3]) notices.registerCB(type, () => 5, owner);
    const seen = [{}, { showNum: false }, { onlyCountOne: true }].map((place) => addDot(1, place));
    expect(seen.map((read) => read())).toEqual(['10', '', '2']);
  });

  it("isn't on by its own test while its feature is locked", () => {
    const open = new Set<number>();
    notices.isFeatureOpen = (feature) => open.has(feature);
    notices.registerCB(1, () => true, owner, 77);
    notices.registerCB(2, () => true, owner);
    notices.setChildType(1, 2);
    const seen = addDot(1);
    expect(seen()).toBeUndefined();
    open.add(77);
    notices.updateFeatures();
    expect(seen()).toBe('2');
  });

  it('is on once its data have arrived, and off once its test is removed', () => {
    const data: { full?: boolean } = {};
    notices.registerCB(1, () => data.full, owner);
    const seen = addDot(1);
    expect(seen()).toBeUndefined();
    data.full = true;
    notices.orderDone(NoticeOrder.BagData);
    expect(seen()).toBe('');
    notices.removeCB(1);
    notices.removeCB(99);
    expect(seen()).toBeUndefined();
  });

  it('stays off when its test fails, and allows circular parents', () => {
    const error = vi.spyOn(LogMgr, 'logError').mockImplementation(() => {});
    notices.registerCB(2, () => (undefined as never as string[]).includes('x'), owner);
    notices.setChildType(2, 3);
    notices.setChildType(3, 2);
    notices.setChildType(2, 2);
    expect(addDot(2)()).toBeUndefined();
    expect(error).toHaveBeenCalledTimes(3);
    error.mockRestore();
  });
});

describe('the dots on the screen', () => {
  it('stand at the corner or at the given place, one of each type on a node', () => {
    const node = new Node();
    node.setSize(100, 50);
    notices.addNoticeListener(1, node);
    notices.addNoticeListener(1, node, { x: 5, y: 6, scale: 0.6 });
    expect([notices.hasNotice(1, node), notices.hasNotice(2, node), node.childrenCount]).toEqual([
      true,
      false,
      1,
    ]);
    const [first, second] = dots;
    expect([first.root.x, first.root.y, first.isRecovered]).toEqual([42, 17, true]);
    expect([second.root.x, second.root.y, second.root.scale]).toEqual([5, 6, 0.6]);
    notices.removeNoticeListener(1);
    notices.removeNoticeListener(1);
    expect([second.isRecovered, notices.hasNotice(1, node)]).toEqual([true, false]);
  });

  it("may be the screen's own sprites, one of each type on a node", () => {
    const button = new Node();
    const child = new Node();
    button.addChild(child);
    const sprite = child.addComponent(Sprite);
    notices.registerCB(1, () => true, owner);
    for (let i = 0; i < 2; i++) notices.addNoticeListenerFromCustom(1, sprite);
    settle();
    expect(dots.map(({ active, isRecovered }) => [active, isRecovered])).toEqual([
      [false, true],
      [true, false],
    ]);
    expect([notices.hasNotice(1, button), notices.hasNotice(1, new Node())]).toEqual([true, false]);
    button.destroy();
    notices.updateNotice(1);
    settle();
    expect(notices.hasNotice(1, child)).toBe(false);
  });

  it('can be plain ones that the caller controls', () => {
    const node = new Node();
    notices.removeNoticeImg(node);
    notices.addNoticeImg(node, { x: 1, y: 2 });
    notices.addNoticeImg(node, { x: 3, y: 4 }, 0.5);
    expect([dots.length, dots[0].active, dots[0].root.position]).toEqual([1, true, { x: 3, y: 4 }]);
    notices.removeNoticeImg(node);
    expect([dots[0].isRecovered, node.childrenCount]).toEqual([true, 0]);
  });

  it('go when their screen closes', () => {
    const manager = vi.spyOn(NoticeMgr, 'Ins', 'get').mockReturnValue(notices);
    const screen = { hearing: new Hearing({}) };
    const sprite = new Node().addComponent(Sprite);
    const nodes = [new Node(), sprite.node];
    showDot(screen, 1, nodes[0]);
    showOwnDot(screen, 1, sprite);
    expect(nodes.map((node) => notices.hasNotice(1, node))).toEqual([true, true]);
    screen.hearing.end();
    expect(nodes.map((node) => notices.hasNotice(1, node))).toEqual([false, false]);
    manager.mockRestore();
  });

  it('are forgotten when their screen is destroyed, and never reused', () => {
    const node = new Node();
    notices.addNoticeListener(1, node);
    notices.addNoticeImg(node);
    node.destroy();
    notices.updateNotice(1);
    settle();
    expect(notices.hasNotice(1, node)).toBe(false);
    notices.clearAllNoticeData();
    expect(dots.map(({ isRecovered }) => isRecovered)).toEqual([false, false]);
  });
});
