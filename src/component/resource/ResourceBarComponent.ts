import { BaseComponent } from '#extension/components/BaseComponent';
import { ListView } from '#framework/view/list/ListView';
import { ResourceBarItemComponent, type ResourceBarItemData } from './ResourceBarItemComponent';

export interface ResourceBarData {
  /** Kind, code, and whether a plus leads to more of it. */
  data: Iterable<readonly [type: number, code: number, showAdd?: unknown]>;
  /** Between two entries. */
  gap?: number;
}

/** What the player owns of a few things, side by side. The entries follow their stores by themselves. */
export class ResourceBarComponent extends BaseComponent {
  static requires = () => ListView;

  /** While it is on all numbers rest, as before a prize that is still to be revealed. */
  hold(isOn: boolean): void {
    for (const node of this.node.children) {
      const item = node.getComponent(ResourceBarItemComponent);
      if (item) item.hold = isOn;
    }
  }

  setData({ data, gap }: ResourceBarData): void {
    const list = this.getComponent(ListView);
    if (!list) return;
    if (gap !== undefined && list.layout) list.layout.spacingX = list.layout.spacingY = gap;
    list.dataProvider = Array.from(
      data,
      ([type, code, showAdd]): ResourceBarItemData => ({ type, code, showAdd: Boolean(showAdd) }),
    );
  }
}
