/*
 * Checks how links in a prefab's settings turn into real nodes and components when `buildNode`
 * makes the tree. A link names its goal either by the spec object itself or by a name, and may
 * also ask for a component there. `Pointer` only serves as a holder for such links.
 */
import { describe, expect, it } from 'vitest';
import { buildNode, link, type NodeSpec, use } from '#engine/prefab/build';
import { Component } from '#engine/scene/Component';
import type { Node } from '#engine/scene/Node';

class Pointer extends Component {
  target: Node | undefined;
  other: Pointer | undefined;
  list: (Node | number)[] = [];
  text = 'own';
}

describe('a prefab', () => {
  it('links to its nodes and components, wherever they stand', () => {
    const late: NodeSpec = { name: 'late', parts: [use(Pointer)] };
    const settings = {
      target: link(late),
      other: link('late', Pointer),
      list: [link('first'), 7],
      text: 'set',
    };
    // The linked node stands in a later branch under a parent without a name, so the search has to
    // cover the whole tree.
    const root = buildNode({
      name: 'root',
      children: [{ name: 'first', parts: [use(Pointer, settings)] }, { children: [late] }],
    });
    const pointer = root.children[0].getComponent(Pointer);
    const found = root.find('late');
    expect(pointer).toMatchObject({ text: 'set' });
    expect([pointer?.target, pointer?.other, pointer?.list]).toEqual([
      found,
      found?.getComponent(Pointer),
      [root.children[0], 7],
    ]);
  });

  it('may use the same part several times: each copy links to its own', () => {
    const mark: NodeSpec = { name: 'mark' };
    const star: NodeSpec = {
      parts: [use(Pointer, { target: link(mark), list: [link('mark')] })],
      children: [mark],
    };
    // The same spec objects are built three times, so neither `mark` nor its name is unique in the
    // tree. Each link has to find the node in its own copy of the star.
    const root = buildNode({ children: [star, star, star] });
    for (const child of root.children) {
      const pointer = child.getComponent(Pointer);
      expect(pointer?.target).toBe(child.children[0]);
      expect(pointer?.list[0]).toBe(child.children[0]);
    }
  });

  it.each<[string, NodeSpec, string]>([
    [
      'node',
      { name: 'a', parts: [use(Pointer, { target: link('b') })] },
      'Pointer.target of "a" finds no node under the name "b"',
    ],
    [
      'component',
      { name: 'a', parts: [use(Pointer, { other: link('b', Pointer) })], children: [{ name: 'b' }] },
      'Pointer.other of "a" finds no Pointer under the name "b"',
    ],
  ])('names a missing %s in its error', (_title, spec, message) => {
    expect(() => buildNode(spec)).toThrow(message);
  });
});
