import { BrightButtonComponent } from '#component/button/BrightButtonComponent';
import type { Pair } from '#config/column/columns';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { i18n } from '#runtime/i18n';
import { FishingModule } from '../FishingModule';
import { fishingRequests } from '../fishingRequests';
import { gainLine } from '../fishWords';
import type { BookFish } from './FishingHandBookFishRenderComponent';

export interface BookEntry {
  chapterCode: number;
  handBookCode: number;
  name: string;
  fishCodeList: readonly number[];
  rewardAttr: readonly Pair[];
}

/** An entry of the handbook: its fish, and the attributes that it adds once all are caught. */
export class FishingHandBookItemRenderComponent extends BaseItemRender<BookEntry> {
  private readonly ui = this.parts({
    ground: GameSprite,
    lb_name: Label,
    list_fish: ListView,
    list_attr: ListView,
    btn_active: BrightButtonComponent,
    red_dot: Node,
    activated: Node,
  });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.btn_active, this.activate);
  }

  override dataChanged(): void {
    const { ui, isComplete, data } = this;
    const { chapterCode, handBookCode } = data;
    const isActive = FishingModule.Ins.fishingInfo?.handbookRecord.contains(handBookCode) ?? false;
    ui.lb_name.string = i18n(data.name);
    ui.list_fish.setData(
      data.fishCodeList.map((fishCode): BookFish => {
        return { chapterCode, handBookCode, fishCode, isUnlock: FishingModule.Ins.isCaught(fishCode) };
      }),
    );
    ui.list_attr.setData(data.rewardAttr.map(([type, value]) => gainLine(type, value)));
    ui.ground.source = `kit/${isActive ? 'card_sunk' : isComplete ? 'card_gold' : 'card'}`;
    ui.btn_active.node.active = !isActive;
    ui.btn_active.color = isComplete ? BTN_COLOR.GREEN : BTN_COLOR.GRAY;
    ui.red_dot.active = isComplete;
    ui.activated.active = isActive;
  }

  private get isComplete(): boolean {
    return this.data.fishCodeList.every((code) => FishingModule.Ins.isCaught(code));
  }

  private activate(): void {
    if (this.isComplete) fishingRequests.activate(this.data.handBookCode);
    else PopMgr.Ins.addMidMsg(i18n('未达到解锁条件'));
  }
}
