import { Container } from 'pixi.js';
import type { Picture } from './Picture';

/**
 * A node in the drawing library. The container of a node that has only a picture is that picture itself; with
 * children, a mask or an effect, it is a container with the picture at its bottom.
 */
export class NodeView {
  container: Container = new Container();
  picture: Picture | undefined;
  private scaleX = 1;
  private scaleY = 1;

  constructor(
    private readonly children: readonly unknown[],
    private readonly requestDraw: () => void,
  ) {}

  show(picture: Picture | undefined, tint: number): void {
    if (picture === this.picture) return;
    const old = this.picture;
    this.picture = picture;
    if (old) {
      if (old.view === this.container) this.replace(new Container());
      else old.view.removeFromParent();
      this.requestDraw();
    }
    if (!picture) return;
    picture.view.tint = tint;
    if (this.children.length || this.container.effects?.length) this.container.addChildAt(picture.view, 0);
    else this.replace(picture.view);
    picture.fit?.();
    this.applyScale();
  }

  /** Makes sure that the container isn't the picture itself. Masks, effects and children need that. */
  needGroup(): Container {
    const picture = this.picture?.view;
    if (!picture || this.container !== picture) return this.container;
    this.replace(new Container());
    picture.position.set(0, 0);
    picture.rotation = 0;
    picture.alpha = 1;
    picture.visible = true;
    picture.zIndex = Number.NEGATIVE_INFINITY;
    this.container.addChildAt(picture, 0);
    this.applyScale();
    return this.container;
  }

  setScale(x: number, y: number): void {
    this.scaleX = x;
    this.scaleY = y;
    this.applyScale();
  }

  /** To be called when the picture's fit factors have changed. */
  applyScale(): void {
    const { picture, container, scaleX, scaleY } = this;
    const fitX = picture?.fitX ?? 1;
    const fitY = picture?.fitY ?? 1;
    if (picture && picture.view !== container) {
      scaleTo(container, scaleX, scaleY);
      scaleTo(picture.view, fitX, fitY);
    } else scaleTo(container, scaleX * fitX, scaleY * fitY);
    this.requestDraw();
  }

  /** Puts another container in the place of the present one. */
  private replace(next: Container): void {
    const old = this.container;
    const parent = old.parent;
    const place = parent ? parent.getChildIndex(old) : -1;
    this.container = next;
    next.position.copyFrom(old.position);
    next.rotation = old.rotation;
    next.alpha = old.alpha;
    next.visible = old.visible;
    next.zIndex = old.zIndex;
    if (parent) {
      parent.removeChild(old);
      parent.addChildAt(next, place);
    }
    const isPlain = old !== this.picture?.view && old.constructor === Container;
    if (isPlain && !old.children.length && !old.destroyed) old.destroy();
    this.applyScale();
  }
}

/** Unscaled containers share one scale object. Reading `scale` would give each its own, which slows every frame. */
function scaleTo(container: Container, x: number, y: number): void {
  const { _scale: scale } = container;
  if (scale.x !== x || scale.y !== y) container.scale.set(x, y);
}
