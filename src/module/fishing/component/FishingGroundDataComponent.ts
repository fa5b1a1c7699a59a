import type { FishingGroundLO } from '#config/table/fishing';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { UIUtils } from '#framework/view/UIUtils';
import { i18n } from '#runtime/i18n';
import { FishingModule } from '../FishingModule';

/** An island on the map. */
export class FishingGroundDataComponent extends BaseItemRender<FishingGroundLO> {
  private readonly ui = this.parts({
    waves: Node,
    frame: GameSprite,
    img_icon: GameSprite,
    lb_title: Label,
    lb_progress: Label,
    lb_unlock: Label,
    img_lock: Node,
    img_new: Node,
    node_select: Node,
  });

  override dataChanged(): void {
    const { ui } = this;
    const { id, name, icon, unlockLevel } = this.data;
    const { fishingInfo, goundEnterCache } = FishingModule.Ins;
    const { curValue, maxValue } = FishingModule.Ins.getHandBookProgressValueByChapterCode(id);
    const isLocked = unlockLevel > (fishingInfo?.fishingLevel ?? 0);
    const isHere = id === fishingInfo?.sceneId;
    ui.waves.scaleX = id % 2 ? 1 : -1;
    ui.lb_title.string = i18n(name);
    ui.img_icon.source = icon;
    ui.frame.source = isHere ? 'kit/card_gold' : 'kit/card_light';
    ui.node_select.active = isHere;
    ui.lb_progress.string = i18n`收集进度: ${curValue}/${maxValue}`;
    ui.lb_unlock.string = i18n`渔夫${unlockLevel}级后解锁`;
    ui.lb_progress.node.active = !isLocked;
    ui.lb_unlock.node.active = isLocked;
    ui.img_lock.active = isLocked;
    UIUtils.setGrey(ui.img_icon.node, isLocked);
    ui.img_new.active = !isLocked && unlockLevel > 0 && !goundEnterCache.contains(id);
  }
}
