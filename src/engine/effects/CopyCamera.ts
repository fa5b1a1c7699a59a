import { Matrix, type RenderTexture } from 'pixi.js';
import type { SpriteFrame } from '../assets/SpriteFrame';
import { engine } from '../Engine';
import type { Sprite } from '../render/Sprite';
import { Component } from '../scene/Component';
import { frame } from '../scene/frame';
import type { Node } from '../scene/Node';

/** Draws a node tree into a texture in each frame and shows it on a picture: a live copy of a part of the screen. */
export class CopyCamera extends Component {
  static settings: readonly string[] = ['cameraNode', 'renderNode', 'targetNode'];

  /** Its place is what the copy looks at, its size that of the copy. */
  cameraNode: Node | undefined;
  /** Root of what is copied. */
  renderNode: Node | undefined;
  /** Shows the copy. */
  targetNode: Sprite | undefined;
  private texture: RenderTexture | undefined;
  private copy: SpriteFrame | undefined;
  private readonly transform = new Matrix();
  /** Layouts of the last frame may have moved things after the copy was made. */
  private owed = true;
}
