import { Toggle, ToggleEvent } from '#engine/ui/Toggle';
import { GameButton } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { UIUtils } from '#framework/view/UIUtils';
import { ColorType } from '#proxy/proto/CommonProto';
import { FishingModule } from '../FishingModule';
import { hostFilter } from '../hostFilter';

/** Quality of the first choice; the others follow up to orange. */
const FIRST_COLOR = ColorType.EColorTypeGreen;
/** Preselected quality: good catches, and rare enough not to interrupt auto fishing often. */
const DEFAULT_COLOR = ColorType.EColorTypePurple;

/** Starts auto fishing, and sets from which quality on it leaves catches to the player. */
export class FishingHostView extends BasePanel {
  override skinName = 'fishing/prefabs/fishingHostView';
  private readonly ui = this.parts({ toggle_color: Toggle, btn_start_host: GameButton });
  private readonly choices = this.parts({
    color_2: Toggle,
    color_3: Toggle,
    color_4: Toggle,
    color_5: Toggle,
  });

  override updateView(): void {
    const { color } = hostFilter;
    this.ui.toggle_color.isChecked = color > 0;
    for (const [place, choice] of this.colors.entries()) {
      choice.isChecked = FIRST_COLOR + place === (color || DEFAULT_COLOR);
    }
    this.dim();
  }

  override addEvents(): void {
    this.hear(this.ui.toggle_color.node, ToggleEvent.Toggled, this.dim);
    this.onTap(this.ui.btn_start_host, this.start);
  }

  override onClose(): void {
    const chosen = this.colors.findIndex(({ isChecked }) => isChecked);
    hostFilter.color = this.ui.toggle_color.isChecked && chosen >= 0 ? FIRST_COLOR + chosen : 0;
  }

  private get colors(): Toggle[] {
    const { color_2, color_3, color_4, color_5 } = this.choices;
    return [color_2, color_3, color_4, color_5];
  }

  private dim(): void {
    for (const { node } of this.colors) UIUtils.setGrey(node, !this.ui.toggle_color.isChecked);
  }

  /** If a catch still waits, its panel opens instead. */
  private start(): void {
    const store = FishingModule.Ins;
    this.close();
    if (store.mustDecide) {
      store.openCurrenFishDetailView();
      return;
    }
    store.hostFishing = true;
    store.startFishing();
  }
}
