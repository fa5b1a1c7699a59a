import { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';

export interface LengthRulerData {
  readonly size: number;
  /** Longest fish of its kind that was caught, in the same unit. The flag marks it. */
  readonly record: number;
}

/** Fixed place of the flag, as a share of the ruler's length. */
const FLAG_PLACE = 0.86;
/** Margin at both ends. */
const MARGIN = 8;

/** A ruler with a bar as long as the fish, and a flag at the record of its kind. */
export class LengthRuler extends BaseComponent {
  private readonly ui = this.parts({ rulerBar: Node, rulerFlag: Node });

  set data({ size, record }: LengthRulerData) {
    const { node } = this;
    const length = node.width - 2 * MARGIN;
    const longest = Math.max(size, record, 1);
    const left = MARGIN - node.width * node.anchorX;
    this.ui.rulerBar.width = Math.max(12, (length * FLAG_PLACE * size) / longest);
    this.ui.rulerFlag.x = left + length * FLAG_PLACE;
  }
}
