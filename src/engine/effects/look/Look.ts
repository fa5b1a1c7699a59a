import { ColorMatrixFilter, type Container, type Effect } from 'pixi.js';
import { frame } from '../../scene/frame';

/** Ways to draw things otherwise than they are. They can stand on one another; black wins. */
export enum Look {
  /** Changes nothing, but keeps a node's container apart from its picture. */
  None = 0,
  Grey = 1,
  Black = 2,
}

/** What black leaves of the light: a silhouette whose features a player can just make out. */
export const SHADOW = 0.25;

/** Tells the drawing library which look holds for a container and all that it holds. */
export class LookEffect implements Effect {
  readonly pipe = 'look';
  readonly priority = 0;
  private sameByFilter: ColorMatrixFilter | undefined;

  constructor(readonly look: Look) {}

  /** Does the same to the few things that are drawn outside the common batch. */
  get filter(): ColorMatrixFilter {
    if (!this.sameByFilter) {
      this.sameByFilter = new ColorMatrixFilter();
      if (this.look === Look.Grey) this.sameByFilter.desaturate();
      else if (this.look === Look.Black) this.sameByFilter.brightness(SHADOW, false);
    }
    return this.sameByFilter;
  }

  destroy(): void {}
}

/** They hold no state of their own, so one serves all containers. */
const effects = { [Look.Grey]: new LookEffect(Look.Grey), [Look.Black]: new LookEffect(Look.Black) };
type Visible = keyof typeof effects;

/** Gives a look to a container and all that it holds, also to what joins it later. */
export function addLook(container: Container, look: Visible): void {
  container.addEffect(effects[look]);
  frame.dirty = true;
}

export function removeLook(container: Container, look: Visible): void {
  if (container.destroyed) return;
  const effect = effects[look];
  container.removeEffect(effect);
  const { filters } = container;
  if (filters?.includes(effect.filter)) container.filters = filters.filter((f) => f !== effect.filter);
  frame.dirty = true;
}
