import { EditBox } from '#engine/text/edit/EditBox';
import { shownText } from './GameLabel';

/** The box of every screen: translates the prefab's placeholder. */
export class GameEditBox extends EditBox {
  override onLoad(): void {
    super.onLoad();
    this.placeholder = shownText(this.placeholder);
  }
}
