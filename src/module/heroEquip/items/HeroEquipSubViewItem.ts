import { BaseItem } from '#component/ui/item/BaseItem';
import { MathLabel } from '#framework/view/text/MathLabel';
import { PAGE_QUALITY_FRAME } from './gearFrames';

const ICON_Y = 14;

/** A piece of gear on the page of the trainer, with its level below the picture. */
export class HeroEquipSubViewItem extends BaseItem {
  private readonly own = this.parts({ gearLevel: MathLabel });

  override onLoad(): void {
    super.onLoad();
    this.isShowNumLabel = false;
    this.isShowLevelLabel = false;
  }

  override playEffect(): void {
    const { loader } = this;
    const { icon, frame } = this.ui;
    const { gearLevel } = this.own;
    const { level = 0 } = (loader ?? {}) as { level?: number };
    gearLevel.node.active = level > 0;
    gearLevel.setValue(level);
    icon.node.y = ICON_Y;
    frame.source = PAGE_QUALITY_FRAME[loader?.color ?? 0] ?? '';
  }
}
