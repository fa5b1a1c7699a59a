import { describe, expect, it } from 'vitest';
import { settle } from '#engine/scene/frame';
import { BubblingEvent, Node } from '#engine/scene/Node';
import { Color } from '#runtime/Color';

const names = (node: Node) => node.children.map((child) => child.name).join('');

/** A parent with children named by the letters. */
function family(letters: string): Node {
  const parent = new Node('parent');
  for (const letter of letters) parent.addChild(new Node(letter));
  return parent;
}

/** The children in the order in which they are drawn. */
function drawn(parent: Node): string {
  settle();
  parent.view.sortChildren();
  const nameOf = new Map(parent.children.map((child) => [child.view, child.name]));
  return parent.view.children.map((view) => nameOf.get(view) ?? '').join('');
}

describe('the family of a node', () => {
  it('keeps the order of its children', () => {
    const parent = family('abc');
    parent.addChild(new Node('x'), 0);
    parent.addChild(new Node('y'), 2);
    expect(names(parent)).toBe('xaybc');
    parent.children[4].siblingIndex = 1;
    expect(names(parent)).toBe('xcayb');
    expect(drawn(parent)).toBe('xcayb');
    const [x] = parent.children;
    const other = family('z');
    other.addChild(x);
    expect([names(parent), names(other), x.parent]).toEqual(['cayb', 'zx', other]);
    x.destroy();
    expect(other.childrenCount).toBe(1);
  });

  it('draws by zIndex, equal ones in the order of the children', () => {
    const parent = family('abcd');
    expect(drawn(parent)).toBe('abcd');
    parent.children[0].zIndex = 5;
    expect(drawn(parent)).toBe('bcda');
    parent.children[3].zIndex = -1;
    expect(drawn(parent)).toBe('dbca');
    parent.addChild(new Node('e'), 0);
    expect([drawn(parent), names(parent)]).toEqual(['debca', 'eabcd']);
    for (const child of parent.children) child.zIndex = 0;
    expect(drawn(parent)).toBe('eabcd');
  });

  it('refuses to hang in itself', () => {
    const parent = family('a');
    expect(() => parent.children[0].addChild(parent)).toThrow('cannot hang in itself');
  });

  it('is found by name at any depth, the nearest level first', () => {
    const parent = family('ab');
    parent.children[0].addChild(new Node('deep')).addChild(new Node('part'));
    const near = parent.children[1].addChild(new Node('part'));
    expect(parent.find('part')).toBe(near);
    expect(parent.find('deep')?.parent?.name).toBe('a');
    expect(parent.find('nothing')).toBeUndefined();
  });
});

describe('events of a node', () => {
  it('climb until a listener stops them', () => {
    const parent = family('a');
    const [child] = parent.children;
    const heard: string[] = [];
    child.on('news', () => heard.push('child'));
    parent.on('news', () => heard.push('parent'));
    child.dispatch(new BubblingEvent('news'));
    child.on('news', (event) => (event as BubblingEvent).stopPropagation());
    child.dispatch(new BubblingEvent('news'));
    expect(heard).toEqual(['child', 'parent', 'child']);
  });

  it('tell of each size once, also from within the handler', () => {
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
