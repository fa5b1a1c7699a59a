import { BaseComponent } from '#extension/components/BaseComponent';
import { GameButton } from '#extension/game/GameButton';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { GMModule } from '#module/gm/GMModule';
import { FishingEventType, FishingModule } from '../FishingModule';
import { FishDebugView } from '../views';

/** Item that upgrades of tackle cost. */
const TACKLE_PART = 30000020;

/** The testers' panel: details of each cast, and buttons for cheats. */
export class FishingDebugPanel extends BaseComponent {
  private readonly ui = this.parts({
    debugList: ScrollerListComponent,
    btn_debug_model: GameButton,
    btn_debug_quick_fish: GameButton,
    btn_debug_clean: GameButton,
    btn_debug_add: GameButton,
    btn_debug_tujian: GameButton,
  });

  override onEnable(): void {
    super.onEnable();
    const { ui } = this;
    const store = FishingModule.Ins;
    const sendCommand = (name: string, fields: object = {}) =>
      GMModule.Ins.order(name, JSON.stringify(fields));
    this.onTap(ui.btn_debug_model, () => sendCommand('FishingDebugModel'));
    this.onTap(ui.btn_debug_quick_fish, () => sendCommand('FishingDebugFishing', { num: 10 }));
    this.onTap(ui.btn_debug_add, () => sendCommand('addItem', { code: TACKLE_PART, num: 1000 }));
    this.onTap(ui.btn_debug_tujian, () => UIMgr.Ins.open(FishDebugView, UILayerType.View));
    this.onTap(ui.btn_debug_clean, () => {
      store.debugInfoMsg.clear();
      store.dispatchEvent(FishingEventType.FishingDebugInfoUpdate);
    });
    this.hear(store, FishingEventType.FishingDebugInfoUpdate, this.draw);
    this.draw();
  }

  private draw(): void {
    this.ui.debugList.setData([...FishingModule.Ins.debugInfoMsg]);
  }
}
