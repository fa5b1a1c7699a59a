import { type ComponentSpec, use } from '#engine/prefab/build';
import { ListItemRenderComponentHandler } from '#framework/view/list/ListItemRenderComponent';

/** Binds a child of a cell to the method or property `attachData` of the cell, whose value it then shows. */
export const shows = (attachData: string): ComponentSpec =>
  use(ListItemRenderComponentHandler, { attachData });
