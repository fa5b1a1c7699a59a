import { ColorMatrixFilter, type Container, type Effect } from 'pixi.js';
import { frame } from '../../scene/frame';

/** Ways to draw things otherwise than they are. They can stand on one another; black wins. */
export enum Look {
  /** Changes nothing, but keeps a node's container apart from its picture. */
  None = 0,
  Grey = 1,
  Black = 2,
}

/** Tells the drawing library which look holds for a container and all that it holds. */
export class LookEffect implements Effect {
  readonly pipe = 'look';
  readonly priority = 0;
  /** Does the same to the few things that are drawn outside the common batch. */
  readonly filter = new ColorMatrixFilter();

  constructor(readonly look: Look) {
    if (look === Look.Grey) this.filter.desaturate();
    else if (look === Look.Black) this.filter.brightness(0, false);
  }

  destroy(): void {}
}

const effects = new Map<Look, LookEffect>();

/** One effect serves all containers. */
function effectOf(look: Look): LookEffect {
  let effect = effects.get(look);
  if (!effect) {
    effect = new LookEffect(look);
    effects.set(look, effect);
  }
  return effect;
}

/** Gives a look to a container and all that it holds, also to what joins it later. */
export function addLook(container: Container, look: Look): void {
  container.addEffect(effectOf(look));
  frame.dirty = true;
}

export function removeLook(container: Container, look: Look): void {
  if (container.destroyed) return;
  const effect = effectOf(look);
  container.removeEffect(effect);
  const { filters } = container;
  if (filters?.includes(effect.filter)) container.filters = filters.filter((f) => f !== effect.filter);
  frame.dirty = true;
}
