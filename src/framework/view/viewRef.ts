import type { BaseView } from './base/BaseView';

export type ViewClass<V extends BaseView<never> = BaseView<never>> = new () => V;

/** Type of the data that a view takes when it opens. */
export type OpenData<V> = V extends BaseView<infer D> ? D : never;

/**
 * Reference to a screen, for code that must not import it. The screen's code and prefab load when it is first opened.
 * The name is given as text, because the class that has it isn't loaded before.
 */
export class ViewRef<D = unknown> {
  /** Never set: only tells the compiler the type of the screen's data. */
  declare readonly data: D;
  /** Called at each request to open the screen, even if the screen doesn't load. */
  onAsked?(data: D): void;
  /** Joins the data of two requests that come while the screen loads. Without it, the later ones replace the earlier ones. */
  join?(earlier: D, later: D): D;

  constructor(
    readonly name: string,
    readonly load: () => Promise<ViewClass>,
    /**
     * The page that the screen usually shows first, or the path of a prefab that covers it at first. It loads at the same
     * time, so that its area is never empty.
     */
    readonly firstPart?: () => ViewRef<unknown> | string,
  ) {}
}

const refs = new Map<string, ViewRef<unknown>>();

/**
 * `export const TaskPanel = viewRef('TaskPanel', () => import('./view/TaskPanel'));`
 * A screen with pages also names the first one: `() => DailyTasks`.
 */
export function viewRef<N extends string, V extends BaseView<never>>(
  name: N,
  load: () => Promise<{ [K in N]: new () => V }>,
  firstPart?: () => ViewRef<unknown> | string,
): ViewRef<OpenData<V>> {
  const ref = new ViewRef<OpenData<V>>(name, async () => (await load())[name] as ViewClass, firstPart);
  refs.set(name, ref);
  return ref;
}

/** Finds the reference of a screen by its name. */
export function findViewRef(name: string): ViewRef<unknown> | undefined {
  return refs.get(name);
}

/** The references of all screens. */
export function allViewRefs(): ViewRef<unknown>[] {
  return [...refs.values()];
}
