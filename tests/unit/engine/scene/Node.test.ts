import { describe, expect, it } from 'vitest';
import { settle } from '#engine/scene/frame';
import { BubblingEvent, Node } from '#engine/scene/Node';
import { Color } from '#runtime/Color';

const names = (node: Node) => node.children.map((child) => child.name).join('');

/** Creates a parent with a child for each letter, which is its name. */
function makeParent(letters: string): Node {
  const parent = new Node('parent');
  for (const letter of letters) parent.addChild(new Node(letter));
  return parent;
}

/** The children in the order in which they are drawn. */
function drawOrder(parent: Node): string {
  settle();
  parent.view.sortChildren();
  const nameOf = new Map(parent.children.map((child) => [child.view, child.name]));
  return parent.view.children.map((view) => nameOf.get(view) ?? '').join('');
}

describe('the children of a node', () => {
  it('keep their order', () => {
    const parent = makeParent('abc');
    parent.addChild(new Node('x'), 0);
    parent.addChild(new Node('y'), 2);
    expect(names(parent)).toBe('xaybc');
    parent.children[4].siblingIndex = 1;
    expect(names(parent)).toBe('xcayb');
    expect(drawOrder(parent)).toBe('xcayb');
    const [x] = parent.children;
    const other = makeParent('z');
    other.addChild(x);
    expect([names(parent), names(other), x.parent]).toEqual(['cayb', 'zx', other]);
    x.destroy();
    expect(other.childrenCount).toBe(1);
  });

  it('are drawn by zIndex, equal ones in their order', () => {
    const parent = makeParent('abcd');
    expect(drawOrder(parent)).toBe('abcd');
    parent.children[0].zIndex = 5;
    expect(drawOrder(parent)).toBe('bcda');
    parent.children[3].zIndex = -1;
    expect(drawOrder(parent)).toBe('dbca');
    parent.addChild(new Node('e'), 0);
    expect([drawOrder(parent), names(parent)]).toEqual(['debca', 'eabcd']);
    for (const child of parent.children) child.zIndex = 0;
    expect(drawOrder(parent)).toBe('eabcd');
  });

  it("can't include an ancestor", () => {
    const parent = makeParent('a');
    expect(() => parent.children[0].addChild(parent)).toThrow('cannot hang in itself');
  });

  it('are found by name at any depth, the nearest level first', () => {
    const parent = makeParent('ab');
    parent.children[0].addChild(new Node('deep')).addChild(new Node('part'));
    const near = parent.children[1].addChild(new Node('part'));
    expect(parent.find('part')).toBe(near);
    expect(parent.find('deep')?.parent?.name).toBe('a');
    expect(parent.find('nothing')).toBeUndefined();
  });
});

describe('events of a node', () => {
  it('bubble until a listener stops them', () => {
    const parent = makeParent('a');
    const [child] = parent.children;
    const receivers: string[] = [];
    child.on('news', () => receivers.push('child'));
    parent.on('news', () => receivers.push('parent'));
    child.dispatch(new BubblingEvent('news'));
    child.on('news', (event) => (event as BubblingEvent).stopPropagation());
    child.dispatch(new BubblingEvent('news'));
    expect(receivers).toEqual(['child', 'parent', 'child']);
  });

  it('report each change of size once, also one within the handler', () => {
    const node = new Node();
    const sizes: string[] = [];
    node.on('size-changed', () => {
      sizes.push(`${node.width}×${node.height}`);
      if (node.width > 100) node.width = 100;
    });
    node.setSize(50, 20);
    node.setSize(50, 20);
    node.width = 300;
    expect(sizes).toEqual(['50×20', '300×20', '100×20']);
  });
});

it('takes a colour in any form', () => {
  const node = new Node();
  const forms = ['#ff8800', 'ff8800', '0xff8800', 0xff8800, new Color(255, 136, 0)];
  for (const form of forms) {
    node.color = 0;
    node.color = form;
    expect([form, node.color.hex]).toEqual([form, '#ff8800']);
  }
});
