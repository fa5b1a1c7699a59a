import { BaseItem } from '#component/ui/item/BaseItem';
import type { BaseItemRenderData } from '#component/ui/item/BaseItemRenderData';
import { MathLabel } from '#framework/view/text/MathLabel';
import { PAGE_QUALITY_FRAME } from './gearFrames';

const ICON_Y = 14;
/** Distance by which the level moves up to make room for stars. */
const STARS_HEIGHT = 26;

/** A piece of gear on the training screen's equipment page, with its level below the picture. */
export class HeroEquipSubViewItem extends BaseItem {
  private readonly gearUi = this.parts({ gearLevel: MathLabel });
  private levelY = 0;

  override onLoad(): void {
    super.onLoad();
    this.levelY = this.gearUi.gearLevel.node.y;
    this.isShowNumLabel = false;
    this.isShowLevelLabel = false;
  }

  override playEffect(data?: BaseItemRenderData): void {
    const { loader } = this;
    const { icon, frame } = this.ui;
    const { gearLevel } = this.gearUi;
    const { level = 0 } = (loader ?? {}) as { level?: number };
    gearLevel.node.active = level > 0;
    gearLevel.setValue(level);
    gearLevel.node.y = this.levelY + (data?.starInfo ? STARS_HEIGHT : 0);
    icon.node.y = ICON_Y;
    frame.source = PAGE_QUALITY_FRAME[loader?.color ?? 0] ?? '';
  }
}
