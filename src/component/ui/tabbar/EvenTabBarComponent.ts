import { TabBarComponent, type TabEntry } from '#framework/view/list/TabBarComponent';
import { TabBarItemComponent } from './TabBarItemComponent';

/** From so many characters on, words take the smaller size even where there is room. */
const LONG = 4;
const LONG_SIZE = 24;

/** Tabs whose words all have one size: the largest that suits each of them. */
export class EvenTabBarComponent<E extends TabEntry = TabEntry> extends TabBarComponent<E> {
  override setData(entries: Iterable<E>): void {
    super.setData(entries);
    const labels = this.node.children
      .filter((tab) => tab.active)
      .flatMap((tab) => tab.getComponent(TabBarItemComponent)?.ui.text ?? []);
    const longest = Math.max(0, ...labels.map((label) => label.string.length));
    const sizes = labels.map((label) => label.measureSize());
    const size = Math.min(...sizes, longest < LONG ? Number.POSITIVE_INFINITY : LONG_SIZE);
    for (const label of labels) label.mostSize = size;
  }
}
