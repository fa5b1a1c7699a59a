import { FontAsset } from '#engine/assets/FontAsset';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { ResourceManager } from '#extension/resources/ResourceManager';

/** Loads fonts for the label on the same node, and holds a reference on the font that it shows. */
export class FontKeeper extends BaseComponent {
  private held: FontAsset | undefined;
  private loading = 0;

  load(path: string): void {
    const manager = ResourceManager.sInstance;
    manager.stopLoad(this.loading);
    const id = manager.load(path, FontAsset, (error, font) => {
      if (error || !font) {
        this.log('加载拼字失败', error);
        return;
      }
      const old = this.held;
      this.held = font;
      manager.cacheAsset(font);
      const label = this.getComponent(Label);
      if (label) label.font = font;
      manager.uncacheAsset(old);
    });
    this.loading = id ?? 0;
  }

  override onDestroy(): void {
    super.onDestroy();
    ResourceManager.sInstance.stopLoad(this.loading);
    ResourceManager.sInstance.uncacheAsset(this.held);
    this.held = undefined;
  }
}
