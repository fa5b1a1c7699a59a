import { BaseComponent } from '#extension/components/BaseComponent';

/** Base of the components that play a prefab as an effect over the screen. */
export abstract class PrefabEffectBase<P = unknown> extends BaseComponent {
  /** `done` must be called when the effect is over. */
  abstract playEffect(param: P, done: () => void): void;
}
