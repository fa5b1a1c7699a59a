import { Component } from '#engine/scene/Component';
import { frame } from '#engine/scene/frame';

/** Frames of one beat, and how much it grows. */
const BEAT = 36;
const PART = 0.14;

/** Lets its node beat gently for as long as it is seen. All beat together. */
export class Pulse extends Component {
  override update(): void {
    const { node } = this;
    if (node.opacity) node.setScale(1 + PART * Math.sin((frame.count / BEAT) * 2 * Math.PI));
  }
}
