import { UILayerType } from './UIEnums';
import { ViewRef } from './viewRef';

/** A screen with sample data, for looking at it. */
export interface Sample {
  readonly ref: ViewRef<unknown>;
  readonly layer: UILayerType;
  data(): unknown;
}

type DataOf<R> = R extends ViewRef<infer D> ? D : never;

/** The names of the references whose screens take data. */
type Takers<V> = {
  [N in keyof V]: V[N] extends ViewRef<infer D>
    ? unknown extends D
      ? never
      : [D] extends [undefined]
        ? never
        : N
    : never;
}[keyof V];

/** Functions that return a screen's data. For screens without data they are optional, to prepare something. */
type Makers<V> = { readonly [N in Takers<V>]: () => DataOf<V[N]> } & {
  readonly [N in keyof V]?: () => unknown;
};

/**
 * Sample data for the screens of a feature, as the game would open them. The compiler reports missing ones. The
 * functions run when the screen opens, so they can use stores.
 *
 * `export default samples(views, { TaskPanel: () => ({ tab: TaskTab.Daily }) });`
 */
export function samples<V extends object>(
  views: V,
  makers: NoInfer<Makers<V>>,
  /** Layers of the screens that don't belong on `UILayerType.View`. */
  layers: { readonly [N in keyof V]?: UILayerType } = {},
): Sample[] {
  const makerOf = makers as { readonly [name: string]: (() => unknown) | undefined };
  return Object.entries(views).flatMap(([name, ref]) => {
    const layer = layers[name as keyof V] ?? UILayerType.View;
    return ref instanceof ViewRef ? [{ ref, layer, data: () => makerOf[name]?.() }] : [];
  });
}
