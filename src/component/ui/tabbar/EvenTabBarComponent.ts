import { TabBarComponent, type TabEntry } from '#framework/view/list/TabBarComponent';
import { TabBarItemComponent } from './TabBarItemComponent';

/** Number of characters from which a text counts as long. All tabs are smaller then, even if there is room. */
const LONG_TEXT = 4;
const LONG_TEXT_SIZE = 24;

/** Tabs whose texts all have the same size: the largest that fits into each of them. */
export class EvenTabBarComponent<E extends TabEntry = TabEntry> extends TabBarComponent<E> {
  override setData(entries: Iterable<E>): void {
    super.setData(entries);
    const labels = this.node.children
      .filter((tab) => tab.active)
      .flatMap((tab) => tab.getComponent(TabBarItemComponent)?.ui.text ?? []);
    const longest = Math.max(0, ...labels.map((label) => label.string.length));
    const sizes = labels.map((label) => label.measureSize());
    const size = Math.min(...sizes, longest < LONG_TEXT ? Number.POSITIVE_INFINITY : LONG_TEXT_SIZE);
    for (const label of labels) label.maxFontSize = size;
  }
}
