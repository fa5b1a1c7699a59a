import type { Node } from '#engine/scene/Node';
import type { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

export interface AreaRow {
  name: string;
  isSelect: boolean;
}

/** A line to choose by its name: a group of servers, or one of the device's own accounts. */
export class LoginAreaItem extends BaseItemRender<AreaRow> {
  static settings: readonly string[] = ['lb_name', 'chosen'];

  lb_name: Label | undefined;
  /** The look of the selected one. */
  chosen: Node | undefined;

  override dataChanged(): void {
    const { name, isSelect } = this.data;
    if (this.lb_name) this.lb_name.string = name;
    if (this.chosen) this.chosen.active = isSelect;
  }
}
