import type { Node } from '#engine/scene/Node';
import type { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

export interface AccountRow {
  name: string;
  /** It is the one that plays now. */
  isPresent: boolean;
}

/** One of the device's own accounts. */
export class LoginAccountItem extends BaseItemRender<AccountRow> {
  static settings: readonly string[] = ['lb_name', 'chosen'];

  lb_name: Label | undefined;
  chosen: Node | undefined;

  override dataChanged(): void {
    const { name, isPresent } = this.data;
    if (this.lb_name) this.lb_name.string = name;
    if (this.chosen) this.chosen.active = isPresent;
  }
}
