import { Node } from '#engine/scene/Node';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { showOwnDot } from '#framework/service/notice/showDot';
import { BaseView } from '#framework/view/base/BaseView';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { NoticeType } from '#module/notice/NoticeType';
import { Aquarium } from '../component/Aquarium';
import { FishingEventType, FishingModule } from '../FishingModule';
import { FishingBoxAttrView, FishingBoxUpgradeView } from '../views';

/** The aquarium: the fish of the tank swim about on the whole screen. */
export class FishingBoxView extends BaseView {
  override skinName = 'fishing/prefabs/fishingBoxView';
  override isOpaque = true;
  private readonly ui = this.parts({
    nodeBox: Aquarium,
    noFish: Node,
    backBtn: GameButton,
    fishInfoBtn: GameButton,
    upgradeBtn: GameButton,
    red_dot: GameSprite,
  });

  override updateView(): void {
    const fish = [...FishingModule.Ins.fishList];
    this.ui.nodeBox.fish = fish;
    this.ui.noFish.active = !fish.length;
  }

  override addEvents(): void {
    const { backBtn, fishInfoBtn, upgradeBtn, red_dot } = this.ui;
    this.onTap(backBtn, () => this.close());
    this.onTap(fishInfoBtn, () => UIMgr.Ins.open(FishingBoxAttrView, UILayerType.View));
    this.onTap(upgradeBtn, () => UIMgr.Ins.open(FishingBoxUpgradeView, UILayerType.View));
    this.hear(FishingModule.Ins, FishingEventType.FishingListUpdate, this.updateView);
    showOwnDot(this, NoticeType.FishingBoxProgressUpgrade2, red_dot);
  }

  override removeEvents(): void {
    this.ui.nodeBox.fish = [];
  }
}
