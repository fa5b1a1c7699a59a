import { UILayerType } from './UIEnums';
import { ViewRef } from './viewRef';

/** How a screen is opened to have a look at it. */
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

/** The others may prepare something: their maker is called just before they open. */
type Makers<V> = { readonly [N in Takers<V>]: () => DataOf<V[N]> } & {
  readonly [N in keyof V]?: () => unknown;
};

/**
 * Sample data for the screens of a feature, each as the game would open it. A screen that takes data and is forgotten
 * here doesn't compile. Stores may be asked, as everything is made when the screen opens.
 *
 * `export default samples(views, { TaskPanel: () => ({ tab: TaskTab.Daily }) });`
 */
export function samples<V extends object>(
  views: V,
  makers: NoInfer<Makers<V>>,
  /** Of screens that don't belong on the usual one. */
  layers: { readonly [N in keyof V]?: UILayerType } = {},
): Sample[] {
  const made = makers as { readonly [name: string]: (() => unknown) | undefined };
  return Object.entries(views).flatMap(([name, ref]) => {
    const layer = layers[name as keyof V] ?? UILayerType.View;
    return ref instanceof ViewRef ? [{ ref, layer, data: () => made[name]?.() }] : [];
  });
}
