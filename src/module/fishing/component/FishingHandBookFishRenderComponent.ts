import { Node } from '#engine/scene/Node';
import { GameButton } from '#extension/game/GameButton';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityActionType } from '#framework/service/entity/EntityTypes';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { NodeUtils } from '#framework/view/NodeUtils';
import { UIUtils } from '#framework/view/UIUtils';
import { EntityType } from '#proxy/proto/CommonProto';
import { FishingEventType } from '../FishingEventType';
import { FishingModule } from '../FishingModule';
import { FishIconItemComponent } from './FishIconItemComponent';

export interface BookFish {
  chapterCode: number;
  handBookCode: number;
  fishCode: number;
  /** Caught at least once. */
  isUnlock: boolean;
}

/** A fish of a handbook entry. A tap shows its details and marks it as seen. */
export class FishingHandBookFishRenderComponent extends BaseItemRender<BookFish> {
  private readonly ui = this.parts({ red_point: Node, image_color: Node, image_icon: Node });

  override onEnable(): void {
    super.onEnable();
    const button = this.getComponent(GameButton);
    if (button) this.onTap(button, this.look);
    this.hear(FishingModule.Ins, FishingEventType.FishingHistoryUpdate, this.drawDot);
    this.hear(FishingModule.Ins, FishingEventType.FishLookOverFishUpdate, this.drawDot);
  }

  override dataChanged(): void {
    const { fishCode, isUnlock } = this.data;
    const cell = this.getComponent(FishIconItemComponent);
    if (cell) cell.code = fishCode;
    UIUtils.setGrey(this.ui.image_color, !isUnlock);
    UIUtils.setGrey(this.ui.image_icon, !isUnlock);
    this.drawDot();
  }

  private drawDot(): void {
    if (!this.data) return;
    const { chapterCode, handBookCode, fishCode } = this.data;
    const store = FishingModule.Ins;
    this.ui.red_point.active =
      store.isChapterUnlock(chapterCode) &&
      store.checkIsNewFishAndNotLookByCode(chapterCode, handBookCode, fishCode);
  }

  private look(): void {
    const { chapterCode, handBookCode, fishCode } = this.data;
    EntityDataLoader.Ins.getDataLoaderByTypeCode(EntityType.EEntityTypeFish, fishCode)?.showDetails(
      EntityActionType.Detial,
      NodeUtils.placeOf(this.node),
    );
    FishingModule.Ins.lookOverFish(chapterCode, handBookCode, fishCode);
  }
}
