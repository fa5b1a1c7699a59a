import type { Layout } from '../layout/Layout';
import { Layout as LayoutComponent } from '../layout/Layout';
import { Widget } from '../layout/Widget';
import type { Component, ComponentClass } from '../scene/Component';
import { Node } from '../scene/Node';

/** Points at another node of the same prefab, or at a component on it; resolved when the tree stands. */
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

export interface ComponentSpec<T extends Component = Component> {
  type: ComponentClass<T>;
  settings?: Partial<T>;
}

/** A component with its settings. They are filled in before the component loads. */
export function use<T extends Component>(type: ComponentClass<T>, settings?: Partial<T>): ComponentSpec<T> {
  return { type, settings };
}

/** One node of a prefab: what it is called, where it stands, what it carries, and what hangs below it. */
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

/** Builds the tree that a specification tells of. */
export function buildNode(spec: NodeSpec): Node {
  const made = new Map<NodeSpec, Node>();
  const later: (() => void)[] = [];
  const root = grow(spec, made, later, () => root);
  for (const task of later) task();
  return root;
}

function grow(spec: NodeSpec, made: Map<NodeSpec, Node>, later: (() => void)[], root: () => Node): Node {
  const node = new Node(spec.name);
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
  if (spec.layout) node.addComponent(LayoutComponent, spec.layout);
  for (const { type, settings } of spec.parts ?? []) {
    const component = node.addComponent(type);
    if (!settings) continue;
    for (const [key, value] of Object.entries(settings)) {
      const set = (item: unknown) => {
        (component as unknown as Record<string, unknown>)[key] = item;
      };
      if (!holdsLink(value)) set(value);
      else later.push(() => set(follow(value, made, root)));
    }
  }
  for (const child of spec.children ?? []) if (child) node.addChild(grow(child, made, later, root));
  if (spec.active === false) node.active = false;
  return node;
}

function holdsLink(value: unknown): boolean {
  return value instanceof Link || (Array.isArray(value) && value.some((item) => item instanceof Link));
}

function follow(value: unknown, made: Map<NodeSpec, Node>, root: () => Node): unknown {
  if (Array.isArray(value)) return value.map((item) => follow(item, made, root));
  if (!(value instanceof Link)) return value;
  const { target, type } = value;
  const node = typeof target === 'string' ? root().find(target) : made.get(target);
  const found = type ? node?.getComponent(type) : node;
  if (!found) {
    const name = typeof target === 'string' ? target : target.name;
    throw new Error(`Prefab "${root().name}": no ${type?.name ?? 'node'} under the name "${name}"`);
  }
  return found;
}
