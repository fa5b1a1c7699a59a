import { FontAsset } from '#engine/assets/FontAsset';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { AssetSlot } from '#extension/resources/AssetSlot';

/** Loads fonts for the label on the same node. */
export class FontKeeper extends BaseComponent {
  private readonly font = new AssetSlot<FontAsset>();

  load(path: string): void {
    this.font.load(path, FontAsset, (error, font) => {
      const label = this.getComponent(Label);
      if (!font) this.log('加载拼字失败', error);
      else if (label) label.font = font;
    });
  }

  override onDestroy(): void {
    super.onDestroy();
    this.font.clear();
  }
}
