import { PrefabAsset } from '#engine/assets/PrefabAsset';
import type { Node } from '#engine/scene/Node';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { SubView } from '#framework/view/base/SubView';

/** A line of the chat on the home screen. Its layout is fetched when there is something to show for the first time. */
export abstract class HomeLine extends SubView {
  protected abstract readonly skinName: string;
  private layout: PrefabAsset | undefined;
  private loading = 0;

  /** The parts are available only from `onBuilt` on. */
  override init(place: Node): void {
    this.root = place;
  }

  override dispose(): void {
    super.dispose();
    ResourceManager.sInstance.stopLoad(this.loading);
    ResourceManager.sInstance.uncacheAsset(this.layout);
    this.layout = undefined;
  }

  /** Returns whether the layout is there. If not, loads it, then calls `onBuilt` and `updateView`. */
  protected build(): boolean {
    const resources = ResourceManager.sInstance;
    if (this.isInit || resources.isLoading(this.loading)) return this.isInit;
    const onLoaded = (error: Error | null, layout: PrefabAsset | null) => {
      if (!layout) {
        this.logError('广播预制加载失败', error);
        return;
      }
      this.layout = layout;
      resources.cacheAsset(layout);
      this.root.addChild(layout.create());
      super.init(this.root);
      this.onBuilt();
      this.updateView();
    };
    this.loading = resources.load(this.skinName, PrefabAsset, onLoaded) ?? 0;
    return this.isInit;
  }

  protected onBuilt(): void {}
}
