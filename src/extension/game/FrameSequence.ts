import { Component } from '#engine/scene/Component';
import { GameSprite } from './GameSprite';

/** Shows pictures one after another in a loop, on the `GameSprite` of the same node. */
export class FrameSequence extends Component {
  static settings: readonly string[] = ['frames', 'frameTime'];

  /** Paths of the pictures. */
  frames: readonly string[] = [];
  /** Seconds for which each picture shows. */
  frameTime = 0.1;
  private index = 0;
  private stop: (() => void) | undefined;

  /** Begins with the first picture. To end it, hide the node or switch the component off. */
  play(): void {
    this.stop?.();
    this.index = 0;
    this.show();
    this.stop = this.schedule(() => {
      this.index++;
      this.show();
    }, this.frameTime);
  }

  private show(): void {
    const picture = this.getComponent(GameSprite);
    if (picture && this.frames.length) picture.source = this.frames[this.index % this.frames.length];
  }
}
