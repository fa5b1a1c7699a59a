/*
 * Toggles the console: a tap closes GMView if it is open, else opens it on the View layer. No tab
 * is passed along, so GMView falls back to the one it remembers.
 */
import { GameButton } from '#extension/game/GameButton';
import { BaseView } from '#framework/view/base/BaseView';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { GMView } from '../views';

/** Button above all screens that opens and closes the console. */
export class GMButton extends BaseView {
  override skinName = 'gm/prefabs/gm_button';
  override isBlockInputEvents = false;
  private readonly ui = this.parts({ btn_gm: GameButton });

  override addEvents(): void {
    this.onTap(this.ui.btn_gm, () => {
      if (UIMgr.Ins.isOpen(GMView)) UIMgr.Ins.close(GMView);
      else UIMgr.Ins.open(GMView, UILayerType.View);
    });
  }
}
