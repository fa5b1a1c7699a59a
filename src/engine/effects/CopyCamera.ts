import { Matrix, RenderTexture } from 'pixi.js';
import { SpriteFrame } from '../assets/SpriteFrame';
import { engine } from '../Engine';
import type { Sprite } from '../render/Sprite';
import { Component } from '../scene/Component';
import { frame } from '../scene/frame';
import type { Node } from '../scene/Node';

/** Draws a node tree into a texture whenever something has changed, and shows it on a picture: a live copy. */
export class CopyCamera extends Component {
  static settings: readonly string[] = ['cameraNode', 'renderNode', 'targetNode'];

  /** The copy is centred on this node and has its size. */
  cameraNode: Node | undefined;
  /** Root of what is copied. */
  renderNode: Node | undefined;
  /** Shows the copy, unless it shows a picture of its own. */
  targetNode: Sprite | undefined;
  private texture: RenderTexture | undefined;
  private copy: SpriteFrame | undefined;
  /** Whether another copy is due, as layouts may have moved things after the last one. */
  private isOutdated = true;
  private readonly transform = new Matrix();

  override onEnable(): void {
    const { cameraNode, targetNode } = this;
    if (!cameraNode || !targetNode) return;
    const [width, height] = [cameraNode.width, cameraNode.height].map((size) =>
      Math.max(1, Math.floor(size)),
    );
    this.texture ??= RenderTexture.create({ width, height, resolution: engine.screen.pixelRatio });
    this.isOutdated = true;
    if (targetNode.spriteFrame) return;
    this.copy = new SpriteFrame(this.texture);
    targetNode.spriteFrame = this.copy;
  }

  override onDisable(): void {
    if (this.copy && this.targetNode?.spriteFrame === this.copy) this.targetNode.spriteFrame = undefined;
    this.copy = undefined;
  }

  override onDestroy(): void {
    this.texture?.destroy(true);
    this.texture = undefined;
  }

  override lateUpdate(): void {
    const { renderer } = engine;
    const { renderNode, cameraNode, texture } = this;
    const changed = frame.dirty;
    if (!renderer || !renderNode || !cameraNode || !texture || !(changed || this.isOutdated)) return;
    this.isOutdated = changed;
    this.aim(renderNode, cameraNode, texture);
    renderer.render({
      container: renderNode.view,
      target: texture,
      transform: this.transform,
      clearColor: [0, 0, 0, 0],
    });
    frame.dirty = true;
  }

  /** The copy shows the world around the camera, as high as the longer side of the camera's node. */
  private aim(from: Node, camera: Node, { width, height }: RenderTexture): void {
    const scale = height / Math.max(width, height);
    const middle = camera.toWorld();
    const origin = from.toWorld();
    const right = from.toWorld({ x: 1, y: 0 });
    const down = from.toWorld({ x: 0, y: -1 });
    // The drawing library's y axis points down.
    this.transform.set(
      (right.x - origin.x) * scale,
      (origin.y - right.y) * scale,
      (down.x - origin.x) * scale,
      (origin.y - down.y) * scale,
      (origin.x - middle.x) * scale + width / 2,
      (middle.y - origin.y) * scale + height / 2,
    );
  }
}
