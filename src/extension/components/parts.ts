import type { Component, ComponentClass } from '#engine/scene/Component';
import { Node } from '#engine/scene/Node';

type PartKind = typeof Node | (abstract new () => Component);

/** The parts of a screen or cell that its code works with, by node name. */
export type PartSpec = Record<string, PartKind>;
export type Parts<S extends PartSpec> = { readonly [K in keyof S]: InstanceType<S[K]> };

/** Parts that a screen or cell has declared, to be found once its nodes exist. */
export class WantedParts {
  private readonly wanted: { spec: PartSpec; found: Record<string, unknown>; isOptional: boolean }[] = [];

  add<S extends PartSpec>(spec: S, isOptional = false): Parts<S> {
    const found: Record<string, unknown> = {};
    this.wanted.push({ spec, found, isOptional });
    return found as Parts<S>;
  }

  /** Finds all parts at the root or below it. Returns a line for each missing one. */
  find(root: Node): string[] {
    const missing: string[] = [];
    for (const { spec, found, isOptional } of this.wanted) {
      for (const [name, kind] of Object.entries(spec)) {
        const node = root.name === name ? root : root.find(name);
        found[name] = (kind as unknown) === Node ? node : node?.getComponent(kind as ComponentClass);
        if (found[name] || (isOptional && !node)) continue;
        missing.push(`${name}: ${node ? `the node has no ${kind.name}` : 'no such node'}`);
      }
    }
    return missing;
  }
}
