import type { Component, ComponentClass } from '#engine/scene/Component';
import type { Node } from '#engine/scene/Node';
import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent, type TabEntry } from '#framework/view/list/TabBarComponent';
import { things } from '../sampleTables';

/** Returns a component by the name of its node, which must be on the page. */
export function part<T extends Component>(page: Node, name: string, type: ComponentClass<T>): T {
  const found = page.find(name)?.getComponent(type);
  if (!found) throw new Error(`The page has no ${type.name} "${name}"`);
  return found;
}

export function fillTabs(
  page: Node,
  name: string,
  entries: readonly Omit<TabEntry & { icon?: string }, 'index'>[],
): void {
  part(page, name, TabBarComponent).setData(entries.map((entry, index) => ({ index, ...entry })));
}

export function fillList(page: Node, name: string, records: readonly unknown[]): void {
  const node = page.find(name);
  const list = node?.getComponent(ScrollerListComponent) ?? node?.getComponent(ListView);
  list?.setData([...records]);
}

/** One of twelve sample items. Higher numbers start again with the first. */
export const thing = (i: number, num = 0): EntityRecord => ({ type: 3, code: things.scroll + (i % 12), num });
export const gems = (num: number): EntityRecord => ({ type: 1, code: things.gems, num });
export const coins = (num: number): EntityRecord => ({ type: 1, code: 2, num });
