import type { BaseView } from './base/BaseView';

export type ViewClass<V extends BaseView<never> = BaseView<never>> = new () => V;

/** What a view wants to be told when it opens. */
export type OpenData<V> = V extends BaseView<infer D> ? D : never;

/**
 * A screen by its name, for those that must not import it. The name is text, so that it survives minifying;
 * the screen's code and its prefab load when it is first opened.
 */
export class ViewRef<D = unknown> {
  /** Gives the reference its type of open data; never set. */
  declare readonly data: D;
  /** Told each time the screen is asked for, even when it never gets to load. */
  onAsked?(data: D): void;

  constructor(
    readonly name: string,
    readonly load: () => Promise<ViewClass>,
  ) {}
}

const refs = new Map<string, ViewRef<unknown>>();

/** `export const TaskPanel = viewRef('TaskPanel', () => import('./view/TaskPanel'));` */
export function viewRef<N extends string, V extends BaseView<never>>(
  name: N,
  load: () => Promise<{ [K in N]: new () => V }>,
): ViewRef<OpenData<V>> {
  const ref = new ViewRef<OpenData<V>>(name, async () => (await load())[name] as ViewClass);
  refs.set(name, ref);
  return ref;
}

/** The reference of a screen that is opened by its name. */
export function findViewRef(name: string): ViewRef<unknown> | undefined {
  return refs.get(name);
}

/** Every screen there is. */
export function allViewRefs(): ViewRef<unknown>[] {
  return [...refs.values()];
}
