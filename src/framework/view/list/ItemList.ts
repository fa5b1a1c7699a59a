import type { Node } from '#engine/scene/Node';
import type { ScrollView } from '#engine/ui/ScrollView';
import type { CellClass } from './Cell';
import { ListView } from './ListView';

/** Adds a list to an existing scroll view, given its content, a template node and the class of the cells. */
export class ItemList {
  private readonly list: ListView;

  constructor(
    readonly scrollView: ScrollView,
    content: Node,
    template: Node,
    type: CellClass,
  ) {
    this.list = scrollView.node.addComponent(ListView, { content, item: template });
    this.list.setItemComponent(type);
  }

  get dataProvider(): ArrayLike<unknown> {
    return this.list.dataProvider;
  }
  set dataProvider(value: ArrayLike<unknown>) {
    this.list.setData(value);
  }

  show(): void {
    this.scrollView.node.active = true;
  }

  hide(): void {
    this.scrollView.node.active = false;
  }
}
