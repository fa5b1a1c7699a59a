import { Layout } from '../layout/Layout';
import { Widget } from '../layout/Widget';
import type { Component, ComponentClass } from '../scene/Component';
import { Node } from '../scene/Node';

/** Refers to another node of the same prefab, or to a component on it. It is resolved once the tree is built. */
export class Link {
  constructor(
    readonly target: NodeSpec | string,
    readonly type?: ComponentClass,
  ) {}
}

/** A setting that is another node or component of the same prefab. */
export function link(target: NodeSpec | string): Node;
export function link<T extends Component>(target: NodeSpec | string, type: ComponentClass<T>): T;
export function link(target: NodeSpec | string, type?: ComponentClass): unknown {
  return new Link(target, type);
}

export interface ComponentSpec {
  type: ComponentClass;
  settings?: object;
}

/** A component with its settings. They are filled in before the component loads. */
export function use<T extends Component>(type: ComponentClass<T>, settings?: Partial<T>): ComponentSpec {
  return { type: type as ComponentClass, settings };
}

/** Describes one node of a prefab, with its components and children. */
export interface NodeSpec {
  name?: string;
  x?: number;
  y?: number;
  size?: readonly [number, number];
  anchor?: readonly [number, number];
  scale?: number | readonly [number, number];
  angle?: number;
  opacity?: number;
  color?: number | string;
  active?: boolean;
  zIndex?: number;
  widget?: Partial<Pick<Widget, 'top' | 'bottom' | 'left' | 'right' | 'horizontalCenter' | 'verticalCenter'>>;
  layout?: Partial<Layout>;
  parts?: readonly ComponentSpec[];
  children?: readonly (NodeSpec | undefined | false)[];
}

/** A copy of a node's description with more components. */
export function withParts(node: NodeSpec, ...parts: readonly ComponentSpec[]): NodeSpec {
  return { ...node, parts: [...(node.parts ?? []), ...parts] };
}

/** A component's setting that waits for the node that it refers to. */
interface Waiting {
  /** Sets the value if its targets are in the tree below `top`. Returns whether they are. */
  resolve(top: Node): boolean;
  fail(): never;
}

/** Builds a node tree from its description. */
export function buildNode(spec: NodeSpec): Node {
  const waiting: Waiting[] = [];
  const root = buildTree(spec, new Map(), waiting);
  for (const link of waiting) link.fail();
  tellBuilt(root);
  return root;
}

/** Calls `onBuilt` on all components of a tree. */
export function tellBuilt(root: Node): void {
  for (const component of root.components) component.onBuilt();
  for (const child of root.children) tellBuilt(child);
}

function buildTree(spec: NodeSpec, made: Map<NodeSpec, Node>, waiting: Waiting[]): Node {
  const node = new Node(spec.name);
  const firstOwn = waiting.length;
  made.set(spec, node);
  if (spec.anchor) node.setAnchor(...spec.anchor);
  if (spec.size) node.setSize(...spec.size);
  node.setPosition(spec.x ?? 0, spec.y ?? 0);
  if (typeof spec.scale === 'number') node.setScale(spec.scale);
  else if (spec.scale) node.setScale(...spec.scale);
  if (spec.angle) node.angle = spec.angle;
  if (spec.opacity !== undefined) node.opacity = spec.opacity;
  if (spec.color !== undefined) node.color = spec.color;
  if (spec.zIndex) node.zIndex = spec.zIndex;
  if (spec.widget) node.addComponent(Widget, spec.widget);
  if (spec.layout) node.addComponent(Layout, spec.layout);
  for (const { type, settings } of spec.parts ?? []) {
    const component = node.addComponent(type) as Component & Record<string, unknown>;
    for (const [key, value] of Object.entries(settings ?? {})) {
      if (holdsLink(value)) waiting.push(waitFor(component, key, value, made));
      else component[key] = value;
    }
  }
  for (const child of spec.children ?? []) if (child) node.addChild(buildTree(child, made, waiting));
  if (spec.active === false) node.active = false;
  // One description may be in the tree several times: a link means the nearest node that was built from it.
  if (waiting.length > firstOwn) {
    waiting.push(...waiting.splice(firstOwn).filter((link) => !link.resolve(node)));
  }
  return node;
}

function holdsLink(value: unknown): boolean {
  return value instanceof Link || (Array.isArray(value) && value.some((item) => item instanceof Link));
}

function waitFor(
  component: Component & Record<string, unknown>,
  key: string,
  value: unknown,
  made: Map<NodeSpec, Node>,
): Waiting {
  const items = [value].flat();
  return {
    resolve: (top) => {
      const found = items.map((item) => (item instanceof Link ? follow(item, top, made) : item));
      if (found.includes(undefined)) return false;
      component[key] = Array.isArray(value) ? found : found[0];
      return true;
    },
    fail: () => {
      const { target, type } = items.find((item) => item instanceof Link) as Link;
      const name = typeof target === 'string' ? target : target.name;
      const owner = `${component.constructor.name}.${key} of "${component.node.name}"`;
      throw new Error(`${owner} finds no ${type?.name ?? 'node'} under the name "${name}"`);
    },
  };
}

function follow({ target, type }: Link, top: Node, made: Map<NodeSpec, Node>): unknown {
  const node = typeof target === 'string' ? named(target, top) : made.get(target);
  if (!node || (node !== top && !top.isAncestorOf(node))) return undefined;
  return type ? node.getComponent(type) : node;
}

function named(name: string, top: Node): Node | undefined {
  return top.name === name ? top : top.find(name);
}
