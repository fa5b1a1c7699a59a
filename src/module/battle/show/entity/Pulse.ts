import { Component } from '#engine/scene/Component';
import { frame } from '#engine/scene/frame';

/** Frames per beat, and the part of its size by which the node grows and shrinks. */
const BEAT_FRAMES = 36;
const GROWTH = 0.14;

/** Makes its node pulse gently while it is visible. All nodes pulse in step. */
export class Pulse extends Component {
  override update(): void {
    const { node } = this;
    if (node.opacity) node.setScale(1 + GROWTH * Math.sin((frame.count / BEAT_FRAMES) * 2 * Math.PI));
  }
}
