import { Mathf } from '#runtime/Mathf';
import { type Sprite, SpriteType } from '../render/Sprite';
import { Component } from '../scene/Component';

export enum ProgressMode {
  Horizontal = 0,
  Vertical = 1,
  /** The bar's sprite is of the filled type and shows a part of itself. */
  Filled = 2,
}

/** Shows 0 to 1 as the length of a bar. */
export class ProgressBar extends Component {
  static settings: readonly string[] = ['barSprite', 'mode', 'totalLength', 'progress'];

  barSprite: Sprite | undefined;
  mode = ProgressMode.Horizontal;
  private length = 0;
  private part = 0;

  /** The length of the full bar; taken from the bar's node when it isn't set. */
  get totalLength(): number {
    return this.length;
  }
  set totalLength(value: number) {
    this.length = value;
    this.show();
  }

  get progress(): number {
    return this.part;
  }
  set progress(value: number) {
    this.part = Number.isFinite(value) ? Mathf.clamp(value, 0, 1) : 0;
    this.show();
  }

  override onLoad(): void {
    const bar = this.barSprite?.node;
    if (bar && !this.length) this.length = this.mode === ProgressMode.Vertical ? bar.height : bar.width;
    this.show();
  }

  /** Length of the bar. Any progress above 0 shows at least as a round dot. */
  private barLength(thickness: number): number {
    return this.part && Math.max(this.length * this.part, Math.min(thickness, this.length));
  }

  private show(): void {
    const bar = this.barSprite;
    if (!bar || !this.length) return;
    if (this.mode === ProgressMode.Filled || bar.type === SpriteType.Filled) bar.fillRange = this.part;
    else if (this.mode === ProgressMode.Vertical) bar.node.height = this.barLength(bar.node.width);
    else bar.node.width = this.barLength(bar.node.height);
  }
}
