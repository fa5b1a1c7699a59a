import { Label } from '#engine/text/Label';
import { BtnEventType } from '#extension/components/BtnEventType';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BasePanel } from '#framework/view/base/BasePanel';

/** The usual panel, for the tests of the view manager. */
export class GalleryPanel extends BasePanel<{ words: string } | undefined> {
  private readonly ui = this.parts({
    words: Label,
    btn_ok: CommonButtonComponent,
  });

  constructor() {
    super();
    this.skinName = 'gallery/prefabs/galleryPanel';
  }

  override updateView(data?: { words: string }): void {
    if (data) this.ui.words.string = data.words;
  }

  override addEvents(): void {
    this.ui.btn_ok.addListener(BtnEventType.OnTouchTap, this.onOk, this);
  }

  override removeEvents(): void {
    this.ui.btn_ok.removeListener(BtnEventType.OnTouchTap, this.onOk, this);
  }

  private onOk(): void {
    this.close();
  }
}
