import { type ComponentSpec, use } from '#engine/prefab/build';
import { ListItemRenderComponentHandler } from '#framework/view/list/ListItemRenderComponent';

/** Lets a child of a data-bound cell show what the cell's method of that name tells. */
export const shows = (attachData: string): ComponentSpec =>
  use(ListItemRenderComponentHandler, { attachData });
