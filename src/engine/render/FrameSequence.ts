import { Component } from '../scene/Component';

/** A component that shows a picture by its path. */
type PictureByPath = Component & { source: string };

/** Shows pictures one after another in a loop, on the `GameSprite` of the same node. */
export class FrameSequence extends Component {
  static settings: readonly string[] = ['frames', 'frameTime'];

  /** Paths of the pictures. */
  frames: readonly string[] = [];
  /** Seconds for which each picture shows. */
  frameTime = 0.1;
  private index = 0;
  private stop: (() => void) | undefined;

  /** Begins with the given picture. To end it, hide the node or switch the component off. */
  play(index = 0): void {
    this.stop?.();
    this.index = index;
    this.show();
    this.stop = this.schedule(() => {
      this.index++;
      this.show();
    }, this.frameTime);
  }

  private show(): void {
    const picture = this.getComponent<PictureByPath>('GameSprite');
    if (picture && this.frames.length) picture.source = this.frames[this.index % this.frames.length];
  }
}
