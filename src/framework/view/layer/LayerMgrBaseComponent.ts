import { BaseComponent } from '#extension/components/BaseComponent';
import type { UILayerType } from '../UIEnums';

/** Arguments of the hooks: the view's class name and its layer. */
export type LayerNews = [name: string, layer: UILayerType];

/** Base of components on the layer nodes. The view manager calls their hooks for each view. */
export class LayerMgrBaseComponent extends BaseComponent {
  /** Whether the layer is changing to another view, while the former one is still open. */
  get isSwitching(): boolean {
    return false;
  }

  onViewOpen(_sender: unknown, _values: LayerNews): void {}
  /** The view has its `root`. */
  onViewLoadDone(_sender: unknown, _values: LayerNews): void {}
  onViewOpenDone(_sender: unknown, _values: LayerNews): void {}
  onViewCloseAnimationStart(_sender: unknown, _values: LayerNews): void {}
  onViewCloseDone(_sender: unknown, _values: LayerNews): void {}
  /** The game is about to return to the login. */
  onBeforeRestart(): void {}
}
