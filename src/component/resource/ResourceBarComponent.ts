import { BaseComponent } from '#extension/components/BaseComponent';
import { ListView } from '#framework/view/list/ListView';
import { ResourceBarItemComponent, type ResourceBarItemData } from './ResourceBarItemComponent';

export interface ResourceBarData {
  /** Kind, code, and whether a plus leads to more of it. */
  data: Iterable<readonly [type: number, code: number, showAdd?: unknown]>;
  /** Distance between two entries. */
  gap?: number;
}

/** Numbers of several things that the player owns, side by side. They update by themselves. */
export class ResourceBarComponent extends BaseComponent {
  static requires = () => ListView;

  /** Freezes all numbers while on, as before a prize is revealed. */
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
    const rows = Array.from(
      data,
      ([type, code, showAdd]): ResourceBarItemData => ({ type, code, showAdd: Boolean(showAdd) }),
    );
    list.setData(rows);
  }
}
