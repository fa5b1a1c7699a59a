import { constNumber } from '#config/constants';
import { ItemLO } from '#config/table/items';
import { ITEM_COLOR_2_FRAME } from '#core/constant/ClientEnum';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { i18n } from '#runtime/i18n';
import { FishingEventType, FishingModule } from '../FishingModule';
import { FishingBaitView } from '../views';

/** The bait in use, and its amount. */
export class BaitTin extends BaseComponent {
  static requires = () => GameButton;

  private readonly ui = this.parts({ baitFrame: GameSprite, baitIcon: GameSprite, lb_bait: Label });

  override onEnable(): void {
    super.onEnable();
    const store = FishingModule.Ins;
    const button = this.getComponent(GameButton) as GameButton;
    this.onTap(button, () => UIMgr.Ins.open(FishingBaitView, UILayerType.View));
    this.hear(store, FishingEventType.FishingInfoUpdate, this.draw);
    this.hear(store, FishingEventType.FishBaitUpdate, (code) => this.showAmount(code));
    this.draw();
  }

  private draw(): void {
    const code = FishingModule.Ins.fishingInfo?.bait;
    if (!code) return;
    const row = ItemLO.get(code);
    this.ui.baitIcon.source = row ? ResPathUtils.getShuzhiPath(row.icon) : '';
    this.ui.baitFrame.source = ITEM_COLOR_2_FRAME[row?.color ?? 0] ?? '';
    this.showAmount(code);
  }

  /** Shows the amount. The normal bait never runs out. */
  private showAmount(code: number): void {
    const isEndless = code === constNumber('FishingNormalBait');
    this.ui.lb_bait.string = isEndless ? i18n('无限') : `x${BagModule.Ins.getItemNumByID(code)}`;
  }
}
