import { PrefabAsset } from '#engine/assets/PrefabAsset';
import type { Node } from '#engine/scene/Node';
import { AssetSlot } from '#extension/resources/AssetSlot';
import { SubView } from '#framework/view/base/SubView';

/** A line of the chat on the home screen. Its layout is fetched when there is something to show for the first time. */
export abstract class HomeLine extends SubView {
  protected abstract readonly skinName: string;
  private readonly layout = new AssetSlot<PrefabAsset>();

  /** The parts are available only from `onBuilt` on. */
  override init(place: Node): void {
    this.root = place;
  }

  override dispose(): void {
    super.dispose();
    this.layout.clear();
  }

  /** Returns whether the layout is there. If not, loads it, then calls `onBuilt` and `updateView`. */
  protected build(): boolean {
    if (this.isInit || this.layout.isLoading) return this.isInit;
    this.layout.load(this.skinName, PrefabAsset, (error, layout) => {
      if (!layout) {
        this.logFailure(error);
        return;
      }
      this.root.addChild(layout.create());
      super.init(this.root);
      this.onBuilt();
      this.updateView();
    });
    return this.isInit;
  }

  protected onBuilt(): void {}

  protected logFailure(error: unknown): void {
    this.logError('广播预制加载失败', error);
  }
}
