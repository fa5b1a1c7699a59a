import { ColorMatrixFilter, type Container, type Effect } from 'pixi.js';
import { frame } from '../../scene/frame';

/** Colour effects. A container can have several; black wins. */
export enum Look {
  /** Changes nothing, but keeps a node's container apart from its picture. */
  None = 0,
  Grey = 1,
  Black = 2,
}

/** Brightness that `Look.Black` leaves: a player can just make out the features of the silhouette. */
export const BLACK_BRIGHTNESS = 0.25;

/** Tells the drawing library the look of a container and its descendants. */
export class LookEffect implements Effect {
  readonly pipe = 'look';
  readonly priority = 0;
  private cachedFilter: ColorMatrixFilter | undefined;

  constructor(readonly look: Look) {}

  /** Gives the same look to the few things that are drawn outside the common batch. */
  get filter(): ColorMatrixFilter {
    if (!this.cachedFilter) {
      this.cachedFilter = new ColorMatrixFilter();
      if (this.look === Look.Grey) this.cachedFilter.desaturate();
      else if (this.look === Look.Black) this.cachedFilter.brightness(BLACK_BRIGHTNESS, false);
    }
    return this.cachedFilter;
  }

  destroy(): void {}
}

/** Effects have no state per container, so all containers share them. */
const effects = { [Look.Grey]: new LookEffect(Look.Grey), [Look.Black]: new LookEffect(Look.Black) };
type Visible = keyof typeof effects;

/** Gives a look to a container and its descendants, also to those that are added later. */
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
