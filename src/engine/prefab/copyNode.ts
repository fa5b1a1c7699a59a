import type { Component, ComponentClass } from '../scene/Component';
import { Node } from '../scene/Node';
import { tellBuilt } from './build';

/**
 * A copy of a node with its children, its components and their settings. Settings that point into the tree
 * point into the copy.
 */
export function copyNode(source: Node): Node {
  const nodes = new Map<Node, Node>();
  const components = new Map<Component, Component>();
  const copy = copyTree(source, nodes, components);
  const follow = (value: unknown): unknown => {
    if (Array.isArray(value)) return value.map(follow);
    return nodes.get(value as Node) ?? components.get(value as Component) ?? value;
  };
  for (const [from, to] of components) {
    const old = from as unknown as Record<string, unknown>;
    const fresh = to as unknown as Record<string, unknown>;
    for (const key of settingsOf(from.constructor as ComponentClass)) {
      const value = old[key];
      if (value !== undefined) fresh[key] = follow(value);
    }
    to.enabled = from.enabled;
  }
  tellBuilt(copy);
  return copy;
}

function copyTree(source: Node, nodes: Map<Node, Node>, components: Map<Component, Component>): Node {
  const node = new Node(source.name);
  nodes.set(source, node);
  node.setAnchor(source.anchorX, source.anchorY);
  node.setSize(source.width, source.height);
  node.setPosition(source.x, source.y);
  node.setScale(source.scaleX, source.scaleY);
  node.angle = source.angle;
  node.opacity = source.opacity;
  node.color = source.color;
  node.zIndex = source.zIndex;
  node.touchless = source.touchless;
  node.isMade = source.isMade;
  const paired = new Set<Component>();
  for (const component of source.components) {
    const type = component.constructor as ComponentClass;
    // A component that another one requires may exist already.
    const counterpart =
      node.components.find((c) => c.constructor === type && !paired.has(c)) ?? node.addComponent(type);
    paired.add(counterpart);
    components.set(component, counterpart);
  }
  for (const child of source.children) node.addChild(copyTree(child, nodes, components));
  node.active = source.active;
  return node;
}

const settingNames = new Map<ComponentClass, string[]>();

/** The settings of a class and of those that it derives from. */
function settingsOf(type: ComponentClass): string[] {
  let names = settingNames.get(type);
  if (!names) {
    names = [];
    for (let t = type; t?.name; t = Object.getPrototypeOf(t)) {
      if (Object.hasOwn(t, 'settings')) names.unshift(...(t.settings ?? []));
    }
    settingNames.set(type, names);
  }
  return names;
}
