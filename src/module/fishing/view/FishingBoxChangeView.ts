import { FishLO, FishTypeLO } from '#config/table/fishing';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { roomFor } from '#rules/fishing/tank';
import { i18n } from '#runtime/i18n';
import { FishingBoxChangeFishItemRenderComponent } from '../component/FishingBoxChangeFishItemRenderComponent';
import { FishingEventType, FishingModule } from '../FishingModule';

const typeOf = (code: number) => FishLO.get(code)?.type ?? 0;

/** Shown when the tank is full: the player can sell one of its fish to make room for the catch. */
export class FishingBoxChangeView extends BasePanel {
  override skinName = 'fishing/prefabs/fishingBoxChangeView';
  private readonly ui = this.parts({
    caught: Node,
    cur_fishItem: FishingBoxChangeFishItemRenderComponent,
    lb_current_type: Label,
    lb_type_num: Label,
    list_type: ScrollerListComponent,
  });

  override updateView(): void {
    const { ui } = this;
    const { currentfish: fish, fishingInfo, fishList } = FishingModule.Ins;
    ui.caught.active = fish !== undefined;
    if (!fish) {
      ui.list_type.setData([], { keepPlace: true });
      return;
    }
    const type = typeOf(fish.code);
    const sameType = [...fishList].filter(({ code }) => typeOf(code) === type);
    const capacity = roomFor(type, fishingInfo?.level ?? 0);
    const name = i18n(FishTypeLO.get(type)?.name ?? '');
    ui.cur_fishItem.data = fish;
    ui.lb_current_type.string = i18n('当前钓中:${0}', name);
    ui.lb_type_num.string = i18n('拥有${0}: ${1}/${2}', name, sameType.length, capacity);
    // If the tank is full without any fish of this type, any fish can be sold.
    ui.list_type.setData(sameType.length ? sameType : [...fishList], { keepPlace: true });
  }

  override addEvents(): void {
    const { FishingChangeResultUpdate, FishingInfoUpdate, FishingListUpdate } = FishingEventType;
    for (const event of [FishingChangeResultUpdate, FishingInfoUpdate, FishingListUpdate] as const)
      this.hear(FishingModule.Ins, event, this.updateView);
  }
}
