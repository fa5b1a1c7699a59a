/*
 * Checks that `copyNode` makes a tree equal to its original, whether the copy is taken before or
 * after the original has been in the scene. Trees are turned into lines of text and compared, so a
 * difference shows up as a readable line. Which component fields count is learnt from the prefabs:
 * `collect` gathers the names of all settings they use, and has to run before `describeTree` reads
 * them. The last tests cover disabled components and lists that already hold data.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import * as kit from '#assets/kit/index';
import { buildNode, type NodeSpec } from '#engine/prefab/build';
import { copyNode } from '#engine/prefab/copyNode';
import { Component } from '#engine/scene/Component';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { CellFactory } from '#framework/view/list/CellFactory';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { Color } from '#runtime/Color';
import { kitPages as pages } from '#tests/gallery/pages';
import { FakeLoads } from '#tests/unit/extension/game/FakeLoads';

const scene = new Node('scene');
scene.becomeRoot();

beforeEach(() => {
  scene.destroyAllChildren();
  new FakeLoads();
});
afterEach(() => vi.restoreAllMocks());

/** The settings that prefabs give to each class of component. */
const settingsByClass = new Map<string, Set<string>>();

/**
 * Settings are merged per class name over all prefabs, so a field that one page sets is compared
 * on every page that has the class. A class without settings is still listed, with an empty set.
 */
function collect(spec: NodeSpec): void {
  for (const { type, settings } of spec.parts ?? []) {
    const keys = settingsByClass.get(type.name) ?? new Set();
    for (const key of Object.keys(settings ?? {})) keys.add(key);
    settingsByClass.set(type.name, keys);
  }
  for (const child of spec.children ?? []) if (child) collect(child);
}

/** Describes all that a copy must have in common with a tree, in one line for each node and component. */
function describeTree(root: Node): string[] {
  // The tree is walked twice. The first walk gives each node and component its path, because a
  // field may refer to something that comes later; only then can the second walk write references
  // as paths.
  const paths = new Map<unknown, string>();
  const walk = (node: Node, path: string, visit: (node: Node, path: string) => void) => {
    visit(node, path);
    node.children.forEach((child, i) => {
      // The index keeps siblings of the same name apart.
      walk(child, `${path}/${child.name}.${i}`, visit);
    });
  };
  walk(root, root.name, (node, path) => {
    paths.set(node, path);
    node.components.forEach((component, i) => {
      paths.set(component, `${path}#${i}`);
    });
  });
  const text = (value: unknown): unknown => {
    // A reference is written as its path within the tree, so original and copy give the same text
    // if each refers to its own parts. A copy that still held a node of the original would show
    // "outside" instead.
    if (value instanceof Node || value instanceof Component) return paths.get(value) ?? 'outside';
    if (Array.isArray(value)) return value.map(text);
    // Specs from which nodes and cells are built. All copies share them.
    if (value instanceof CellFactory) return value.size;
    if (typeof value === 'object' && value && 'parts' in value) return (value as NodeSpec).name;
    return value instanceof Color ? value.hex : value;
  };
  const lines: string[] = [];
  walk(root, root.name, (node, path) => {
    const { x, y, width, height, anchorX, anchorY, scaleX, scaleY, angle, opacity, color, active, zIndex } =
      node;
    const nodeValues = {
      x,
      y,
      width,
      height,
      anchorX,
      anchorY,
      scaleX,
      scaleY,
      angle,
      opacity,
      color,
      active,
      zIndex,
    };
    lines.push(
      `${path} ${JSON.stringify(Object.entries(nodeValues).map(([key, value]) => [key, text(value)]))}`,
    );
    for (const component of node.components) {
      const { name } = component.constructor;
      const fields = component as unknown as Record<string, unknown>;
      // Only fields known from prefabs are compared, as other fields may hold state that rightly
      // differs between two instances.
      const settings = [...(settingsByClass.get(name) ?? [])].map(
        (key) => `${key}=${JSON.stringify(text(fields[key]))}`,
      );
      lines.push(`${paths.get(component)} ${name} ${component.enabled} ${settings}`);
    }
  });
  return lines;
}

/**
 * The panel is added to the gallery pages so that tabs, rows, a row with a gap and a scroll area
 * are also compared together in one tree.
 */
const kitPages: [string, NodeSpec][] = [
  ...Object.entries(pages).map(([name, parts]): [string, NodeSpec] => [name, { name, children: parts() }]),
  [
    'panel',
    kit.panel('panel', { title: '培 养', size: [600, 900] }, [
      kit.tabs('tabs', { top: 90 }, { name: 'tab', size: [100, 60] }),
      kit.rows('rows', { cell: { name: 'row', size: [100, 60] }, empty: '没有' }),
      kit.row('row', { gap: 8 }, [kit.text('a', 'A'), kit.text('b', 'B')]),
      kit.scroll('scroll', { size: [100, 100] }, { name: 'content', size: [100, 400] }),
    ]),
  ],
];
// This runs while the module loads, before any test, so `describeTree` knows the settings of all
// pages from the first case on.
for (const [, spec] of kitPages) collect(spec);

describe('a copy', () => {
  it.each(kitPages)(
    'of "%s" is the same, whether it was made before the original showed or after',
    (_name, spec) => {
      // Time passes in two frames, so that the description includes what components change once
      // they are in a running scene.
      const show = (node: Node) => {
        scene.addChild(node);
        runFrame(0.1);
        runFrame(1);
        return node;
      };
      const original = buildNode(spec);
      // Taken while the original has not yet been in the scene, so this copy has to go through its
      // own start when it is shown.
      const early = copyNode(original);
      const expected = describeTree(show(original));
      expect(describeTree(show(early))).toEqual(expected);
      const late = copyNode(original);
      // The late copy is compared twice: at once, to see that it took over the current state, and
      // after its own frames, to see that starting up changes nothing again.
      expect(describeTree(late)).toEqual(expected);
      expect(describeTree(show(late))).toEqual(expected);
    },
  );

  it('keeps disabled components disabled', () => {
    const original = buildNode(kit.button('b', 'B'));
    // The expected list has two entries, so the second component also shows that the copy doesn't
    // disable everything.
    original.components[0].enabled = false;
    expect(copyNode(original).components.map(({ enabled }) => enabled)).toEqual([false, true]);
  });

  it.each([
    ['ListView', ListView],
    ['ScrollerListComponent', ScrollerListComponent],
    ['TabBarComponent', TabBarComponent],
  ] as const)('of a filled %s shows the same cells until it gets its own data', (_name, type) => {
    const settings = { cell: { name: 'cell', size: [100, 50] as const } };
    const specs = {
      ListView: kit.rows('list', { size: [100, 400], ...settings }),
      ScrollerListComponent: kit.list('list', { size: [100, 400], ...settings }),
      TabBarComponent: kit.tabs('list', { size: [100, 400] }, settings.cell),
    };
    const fill = (node: Node, count: number) => {
      const list = node.getComponent<Component>(type) as ListView | TabBarComponent;
      const rows = Array.from({ length: count }, (_, index) => ({ index }));
      // A tab bar takes its rows through `setData`, the two list classes through `dataProvider`.
      if (list instanceof TabBarComponent) list.setData(rows);
      else list.dataProvider = rows;
      runFrame(0.1);
    };
    const original = scene.addChild(buildNode(specs[_name]));
    fill(original, 3);
    const copy = scene.addChild(copyNode(original));
    runFrame(0.1);
    // The copy has not been given any data, so these 3 cells come from the original's state.
    expect(countCells(copy)).toBe(3);
    // Fewer rows in the copy must leave the original at 3, which shows that the two don't share
    // cells.
    fill(copy, 2);
    expect([countCells(copy), countCells(original)]).toEqual([2, 3]);
    // With 4 rows the copy needs more cells than the 3 it was copied with, and has to make them
    // after the original is gone.
    original.destroy();
    fill(copy, 4);
    expect(countCells(copy)).toBe(4);
  });
});

/**
 * Counts the active nodes named "cell" at any depth. Inactive ones are left out, so a cell that a
 * list merely hides doesn't count as shown.
 */
function countCells(node: Node): number {
  const nodeCount = node.name === 'cell' && node.active ? 1 : 0;
  return node.children.reduce((sum, child) => sum + countCells(child), nodeCount);
}
