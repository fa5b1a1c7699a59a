import { PrefabAsset } from '#engine/assets/PrefabAsset';
import type { Node } from '#engine/scene/Node';
import { AssetSlot } from '#extension/resources/AssetSlot';
import { LoginOptView } from './LoginOptView';

const LAYOUT = 'login/prefabs/view/login/loginOptObj';

/** Shows the controls for a login without auto-login, whose prefab loads when they are first shown. */
export class LoginOptions {
  private readonly layout = new AssetSlot<PrefabAsset>();
  private view: LoginOptView | undefined;

  constructor(private readonly parent: Node) {}

  get isShown(): boolean {
    return this.view?.root.activeInHierarchy ?? false;
  }

  /** Calls `onShown` once the controls are visible. After a failed load, the next call tries again. */
  show(onShown: () => void): void {
    const show = (layout: PrefabAsset) => {
      this.showView(layout);
      onShown();
    };
    const { asset, isLoading } = this.layout;
    if (asset) show(asset);
    else if (!isLoading) this.layout.load(LAYOUT, PrefabAsset, (_error, layout) => layout && show(layout));
  }

  dispose(): void {
    this.layout.clear();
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
