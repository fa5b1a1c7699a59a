import type { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { RichText } from '#engine/text/RichText';
import { ProgressBar } from '#engine/ui/ProgressBar';
import { GameSpine } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import { UIUtils } from '../UIUtils';
import { type Cell, cellOf } from './Cell';
import { ListView } from './ListView';
import { ScrollerListComponent } from './ScrollerListComponent';

/** Values that a cell's data method returns for its child node. */
export interface ItemBag {
  /** Picture or skeleton. */
  source?: string;
  string?: string | number;
  color?: number | string;
  /** 0 to 1, on a bar. */
  progress?: number;
  /** Rows of a list inside the cell. */
  dataProvider?: ArrayLike<unknown>;
  active?: boolean;
  /** Record for the child's own cell component. */
  data?: unknown;
  setGrey?: boolean;
  setBlack?: boolean;
}

/** Sets the values on the node and on those of its components that can show them. */
export function applyBag(node: Node, bag: ItemBag): void {
  if (bag.active !== undefined) node.active = bag.active;
  if (bag.source !== undefined) {
    const [picture, model] = [node.getComponent(GameSprite), node.getComponent(GameSpine)];
    if (picture) picture.source = bag.source;
    else if (model) model.source = bag.source;
  }
  if (bag.string !== undefined) {
    const text = node.getComponent(Label) ?? node.getComponent(RichText);
    if (text) text.string = String(bag.string);
  }
  if (bag.color !== undefined) node.color = bag.color;
  if (bag.progress !== undefined) {
    const bar = node.getComponent(ProgressBar);
    if (bar) bar.progress = bag.progress;
  }
  if (bag.dataProvider !== undefined) {
    const list = node.getComponent(ListView) ?? node.getComponent(ScrollerListComponent);
    list?.setData(bag.dataProvider);
  }
  if (bag.data !== undefined) {
    const cell: Cell | undefined = cellOf(node);
    if (cell) cell.data = bag.data;
  }
  if (bag.setGrey !== undefined) UIUtils.setGrey(node, bag.setGrey);
  if (bag.setBlack !== undefined) UIUtils.setBlack(node, bag.setBlack);
}
