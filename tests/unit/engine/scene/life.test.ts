import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Component } from '#engine/scene/Component';
import { frame, runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { LogMgr } from '#runtime/LogMgr';

const scene = new Node('scene');
scene.becomeRoot();
let log: string[] = [];
/** Actions to run within the hooks of parts, by label and hook, such as "a load". */
let actions: Record<string, () => void> = {};

class Part extends Component {
  label = '';

  private note(hook: string): void {
    log.push(`${this.label} ${hook}`);
    actions[`${this.label} ${hook}`]?.();
  }
  override onLoad(): void {
    this.note('load');
  }
  override onEnable(): void {
    this.note('enable');
  }
  override start(): void {
    this.note('start');
  }
  override update(): void {
    this.note('update');
  }
  override lateUpdate(): void {
    this.note('late');
  }
  override onDisable(): void {
    this.note('disable');
  }
  override onDestroy(): void {
    this.note('destroy');
  }
}

/** Creates a node with a part for each label. */
function nodeOf(...labels: string[]): Node {
  const node = new Node(labels[0]);
  for (const label of labels) node.addComponent(Part, { label });
  return node;
}

/** Returns the log and empties it. */
function takeLog(): string[] {
  return log.splice(0);
}

beforeEach(() => {
  scene.destroyAllChildren();
  log = [];
  actions = {};
});
afterEach(() => vi.restoreAllMocks());

describe('the life of a component', () => {
  it('goes through its hooks in order, a whole tree at once', () => {
    const parent = nodeOf('a', 'b');
    parent.addChild(nodeOf('c'));
    expect(takeLog()).toEqual([]);
    scene.addChild(parent);
    expect(takeLog()).toEqual(['a load', 'b load', 'c load', 'a enable', 'b enable', 'c enable']);
    runFrame(0.1);
    const each = (hook: string) => ['a', 'b', 'c'].map((label) => `${label} ${hook}`);
    expect(takeLog()).toEqual([...each('start'), ...each('update'), ...each('late')]);
    runFrame(0.1);
    expect(takeLog()).toEqual([...each('update'), ...each('late')]);
    parent.active = false;
    expect(takeLog()).toEqual(['c disable', 'a disable', 'b disable']);
    runFrame(0.1);
    expect(takeLog()).toEqual([]);
    parent.active = true;
    runFrame(0.1);
    expect(takeLog()).toEqual([...each('enable'), ...each('update'), ...each('late')]);
    parent.destroy();
    expect(takeLog()).toEqual(['c disable', 'a disable', 'b disable', 'c destroy', 'b destroy', 'a destroy']);
    expect([parent.isValid, parent.children[0].isValid]).toEqual([false, false]);
  });

  it('loads and starts only once its node is active', () => {
    const node = nodeOf('a');
    node.active = false;
    scene.addChild(node);
    runFrame(0.1);
    expect(takeLog()).toEqual([]);
    node.active = true;
    node.active = false;
    runFrame(0.1);
    expect(takeLog()).toEqual(['a load', 'a enable', 'a disable']);
    node.active = true;
    runFrame(0.1);
    expect(takeLog()).toEqual(['a enable', 'a start', 'a update', 'a late']);
  });

  it('is disabled while it is switched off or its node is out of the tree', () => {
    const node = scene.addChild(nodeOf('a'));
    const part = node.getComponent(Part) as Part;
    runFrame(0.1);
    takeLog();
    part.enabled = false;
    runFrame(0.1);
    expect(takeLog()).toEqual(['a disable']);
    part.enabled = true;
    node.removeFromParent();
    runFrame(0.1);
    expect(takeLog()).toEqual(['a enable', 'a disable']);
    expect([node.isValid, part.isValid]).toEqual([true, true]);
  });

  it.each<[string, string, (node: Node) => void, string[]]>([
    ['destroys its node while it loads', 'a load', (node) => node.destroy(), ['a load', 'a destroy']],
    [
      'hides its node while it is switched on',
      'a enable',
      (node) => {
        node.active = false;
      },
      ['a load', 'b load', 'c load', 'a enable', 'a disable'],
    ],
    [
      'destroys its node while it is switched on',
      'a enable',
      (node) => node.destroy(),
      ['a load', 'b load', 'c load', 'a enable', 'a disable', 'c destroy', 'b destroy', 'a destroy'],
    ],
    [
      'destroys its node as it starts',
      'a start',
      (node) => node.destroy(),
      [
        'a load',
        'b load',
        'c load',
        'a enable',
        'b enable',
        'c enable',
        'a start',
        'c disable',
        'a disable',
        'b disable',
        'c destroy',
        'b destroy',
        'a destroy',
      ],
    ],
  ])('calls no further start hooks when a component %s', (_title, hook, act, expected) => {
    const node = nodeOf('a', 'b');
    node.addChild(nodeOf('c'));
    actions[hook] = () => act(node);
    scene.addChild(node);
    runFrame(0.1);
    expect(takeLog()).toEqual(expected);
    expect(frame.updates.size).toBe(0);
  });

  it('destroys everything below a node, also when one part destroys its sibling meanwhile', () => {
    const node = scene.addChild(new Node());
    const [, b] = ['a', 'b', 'c'].map((label) => node.addChild(nodeOf(label)));
    actions['a destroy'] = () => b.destroy();
    node.destroy();
    expect(takeLog().filter((line) => line.endsWith('destroy'))).toEqual([
      'a destroy',
      'b destroy',
      'c destroy',
    ]);
  });

  it('continues when a hook fails, and logs where', () => {
    const error = vi.spyOn(LogMgr, 'logError').mockImplementation(() => {});
    actions['a load'] = () => {
      throw new Error('broken');
    };
    scene.addChild(nodeOf('a', 'b'));
    expect(takeLog()).toEqual(['a load', 'b load', 'a enable', 'b enable']);
    expect(error.mock.calls[0][0]).toContain('Part on node "a" failed in onLoad');
  });

  it('adds the component that a class requires', () => {
    class Demanding extends Component {
      static requires = () => Part;
    }
    const node = new Node();
    node.addComponent(Demanding);
    expect(node.components.map((c) => c.constructor)).toEqual([Part, Demanding]);
    node.addComponent(Demanding);
    expect(node.components).toHaveLength(3);
  });
});

describe('timers of a component', () => {
  it.each<[string, number, number[], number]>([
    ['a step shorter than a frame catches up', 0.04, [0.1, 0.1], 5],
    ['sums of frames lose no step', 0.1, Array(10).fill(0.1), 10],
    ['no step at all means each frame', 0, [0.1, 0.1, 0.1], 3],
  ])('%s', (_title, step, frames, calls) => {
    const part = scene.addChild(nodeOf('a')).getComponent(Part) as Part;
    const called = vi.fn();
    part.schedule(called, step);
    for (const dt of frames) runFrame(dt);
    expect(called).toHaveBeenCalledTimes(calls);
  });

  it('pause while the node is hidden, can be cancelled, and end with the component', () => {
    const node = scene.addChild(nodeOf('a'));
    const part = node.getComponent(Part) as Part;
    const [once, cancelled, late] = [vi.fn(), vi.fn(), vi.fn()];
    part.scheduleOnce(once, 0.2);
    part.scheduleOnce(cancelled, 0.2)();
    part.scheduleOnce(late, 0.9);
    node.active = false;
    runFrame(1);
    expect(once).not.toHaveBeenCalled();
    node.active = true;
    runFrame(0.2);
    runFrame(0.2);
    expect(once).toHaveBeenCalledTimes(1);
    expect(cancelled).not.toHaveBeenCalled();
    node.destroy();
    runFrame(1);
    expect(late).not.toHaveBeenCalled();
    expect(frame.schedules.size).toBe(0);
  });
});
