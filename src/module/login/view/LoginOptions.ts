import { PrefabAsset } from '#engine/assets/PrefabAsset';
import type { Node } from '#engine/scene/Node';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { LoginOptView } from './LoginOptView';

const LAYOUT = 'login/prefabs/view/login/loginOptObj';

/** Shows the controls for a login without auto-login, whose prefab loads when they are first shown. */
export class LoginOptions {
  private layout: PrefabAsset | undefined;
  private loading = 0;
  private view: LoginOptView | undefined;

  constructor(private readonly parent: Node) {}

  get isShown(): boolean {
    return this.view?.root.activeInHierarchy ?? false;
  }

  /** Calls `onShown` once the controls are visible. After a failed load, the next call tries again. */
  show(onShown: () => void): void {
    if (this.layout) {
      this.showView(this.layout);
      onShown();
      return;
    }
    if (ResourceManager.sInstance.isLoading(this.loading)) return;
    const onLoaded = (_error: Error | null, layout: PrefabAsset | null) => {
      if (!layout) return;
      this.layout = layout;
      ResourceManager.sInstance.cacheAsset(layout);
      this.showView(layout);
      onShown();
    };
    this.loading = ResourceManager.sInstance.load(LAYOUT, PrefabAsset, onLoaded) ?? 0;
  }

  dispose(): void {
    ResourceManager.sInstance.stopLoad(this.loading);
    ResourceManager.sInstance.uncacheAsset(this.layout);
    this.layout = undefined;
    this.view?.dispose();
    this.view?.root.destroy();
    this.view = undefined;
  }

  private showView(layout: PrefabAsset): void {
    if (!this.view) {
      this.view = new LoginOptView();
      this.view.init(this.parent.addChild(layout.create()));
    }
    this.view.initRunData();
    this.view.show();
  }
}
