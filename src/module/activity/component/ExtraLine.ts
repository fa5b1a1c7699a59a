import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { TouchType } from '#engine/input/EventTouch';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameRichText } from '#extension/game/GameRichText';
import { GameSprite } from '#extension/game/GameSprite';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { EntityActionType } from '#framework/service/entity/EntityTypes';

/** Distance from the centre of a line of the usual length to its right end, which stays in place. */
const RIGHT_END = 116;
/** Raises the line above the banner's lower edge, level with the time left. */
const Y_OFFSET = 13;

/** Line in the head of a list. It shows the completed rounds, or how much the player has of one or two items. */
export class ExtraLine extends BaseComponent {
  private readonly ui = this.parts({
    lb_extTip: GameRichText,
    lb_cost_num: Label,
    lb_cost_num0: Label,
    sp_cost_icon: GameSprite,
    sp_cost_icon0: GameSprite,
  });
  private loaders: readonly BaseEntityDataLoader[] = [];

  override onEnable(): void {
    super.onEnable();
    this.icons.forEach((icon, index) => {
      this.hear(icon.node, TouchType.TOUCH_END, () =>
        this.loaders[index]?.showDetails(EntityActionType.Detial),
      );
    });
  }

  hide(): void {
    this.ui.lb_extTip.string = '';
    this.show([]);
    this.node.opacity = 0;
  }

  /** Without `x` and `y` the line stays in place. */
  showWords(words: string, x?: number, y?: number): void {
    this.ui.lb_extTip.string = words;
    this.show([], x, y);
  }

  showItems(loaders: readonly BaseEntityDataLoader[], words = '', x?: number, y?: number): void {
    this.ui.lb_extTip.string = words;
    this.show(loaders, x, y);
  }

  private get icons(): readonly GameSprite[] {
    return [this.ui.sp_cost_icon, this.ui.sp_cost_icon0];
  }

  private show(loaders: readonly BaseEntityDataLoader[], x?: number, y?: number): void {
    const { ui, icons } = this;
    this.loaders = loaders;
    this.node.opacity = 255;
    if (x !== undefined && y !== undefined) this.node.setPosition(x + RIGHT_END, y + Y_OFFSET);
    [ui.lb_cost_num, ui.lb_cost_num0].forEach((label, index) => {
      const loader = loaders[index];
      icons[index].node.active = loader !== undefined;
      label.node.active = loader !== undefined;
      if (!loader) return;
      icons[index].source = loader.icon;
      label.string = NumberFormatUtils.formatNumStyle1(loader.hasNum);
    });
  }
}
