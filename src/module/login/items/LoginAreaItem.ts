import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { i18n } from '#runtime/i18n';

export interface AreaRow {
  name: string;
  /** Shown in place of the name. */
  playerName?: string;
  isSelect: boolean;
}

/** A line to choose by its name: a group of servers, or one of the device's own accounts. */
export class LoginAreaItem extends BaseItemRender<AreaRow> {
  /** `chosen` is the look of the selected one. */
  private readonly ui = this.parts({ lb_name: Label, chosen: Node });

  override dataChanged(): void {
    const { name, playerName, isSelect } = this.data;
    this.ui.lb_name.string = playerName || i18n(name);
    this.ui.chosen.active = isSelect;
  }
}
