import type { HeroAttrItemData } from '#component/attr/HeroAttrItemComponent';
import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';

/** Heights of a row with its gap, and of the frame around all rows. */
const [ROW_HEIGHT, FRAME_HEIGHT] = [52, 108];

/** What all runes of a hero give together. */
export class HeroRuneAttrDetailView extends BasePanel<HeroAttrItemData[]> {
  override skinName = 'rune/prefabs/heroRuneAttrDetailView';
  private readonly ui = this.parts({ attrs: ListView, touchNode: Node });

  override initRunData(rows: HeroAttrItemData[]): void {
    this.root.height = FRAME_HEIGHT + ROW_HEIGHT * rows.length;
    this.ui.attrs.setData(rows);
  }

  override addEvents(): void {
    this.hear(this.ui.touchNode, TouchType.TOUCH_END, this.onMaskerTap);
  }
}
