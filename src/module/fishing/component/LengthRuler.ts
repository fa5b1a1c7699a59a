import { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';

export interface LengthRulerData {
  /** Both in the same unit. */
  readonly size: number;
  /** The longest of its kind: there stands the flag. */
  readonly record: number;
}

/** The flag always stands here: how far a fish falls short of it is what counts. */
const FLAG = 0.86;
/** Free at both ends. */
const EDGE = 8;

/** A ruler on which a fish reaches as far as it is long, and a flag marks the longest of its kind. */
export class LengthRuler extends BaseComponent {
  private readonly ui = this.parts({ rulerBar: Node, rulerFlag: Node });

  set data({ size, record }: LengthRulerData) {
    const { node } = this;
    const room = node.width - 2 * EDGE;
    const longest = Math.max(size, record, 1);
    const left = EDGE - node.width * node.anchorX;
    this.ui.rulerBar.width = Math.max(12, (room * FLAG * size) / longest);
    this.ui.rulerFlag.x = left + room * FLAG;
  }
}
