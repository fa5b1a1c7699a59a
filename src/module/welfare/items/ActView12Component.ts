import { REWARD_STATUS } from '#core/constant/gameCodes';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityActionType, type EntityLike } from '#framework/service/entity/EntityTypes';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { NodeUtils } from '#framework/view/NodeUtils';
import { UIUtils } from '#framework/view/UIUtils';
import { i18n } from '#runtime/i18n';
import { MathUtils } from '#runtime/MathUtils';

export interface SevenDayRecord {
  /** Counted from 1. */
  readonly day: number;
  /** Whether the cell is twice as wide, as for the last day. */
  readonly isBig: boolean;
  readonly itemData?: EntityLike;
  readonly status: REWARD_STATUS;
}

const { AVAILABLE, RECEIVED, UNAVAILABLE } = REWARD_STATUS;

/** One of a newcomer's seven days with its gift. */
export class ActView12Component extends BaseItemRender<SevenDayRecord> {
  private readonly ui = this.parts({
    blackGroup: Node,
    normalBgGroup: Node,
    specialBgGroup: Node,
    normalBgImg: GameSprite,
    specialBgImg: GameSprite,
    itemName: Label,
    itemNum: Label,
    itemIcon: GameSprite,
    getImg: Node,
    dayTxt: Label,
    normalEffect: Node,
    specialEffect: Node,
  });

  override onEnable(): void {
    super.onEnable();
    this.hear(this.node, TouchType.TOUCH_END, () =>
      this.loader?.showDetails(EntityActionType.Detial, NodeUtils.placeOf(this.node)),
    );
  }

  override dataChanged(): void {
    const { ui, loader } = this;
    const { day, isBig, status } = this.data;
    ui.dayTxt.string = i18n(`第${MathUtils.formatNumToCharacter(day)}天`);
    const isTaken = status === RECEIVED;
    ui.itemNum.string = isTaken ? '' : `x${NumberFormatUtils.formatNumStyle1(loader?.num ?? 0)}`;
    ui.itemIcon.source = loader?.icon ?? '';
    ui.itemName.string = loader?.name ?? '';
    ui.normalBgGroup.active = !isBig;
    ui.specialBgGroup.active = isBig;
    const { width, height } = (isBig ? ui.specialBgImg : ui.normalBgImg).node;
    this.node.setSize(width, height);
    ui.normalEffect.active = !isBig && status === AVAILABLE;
    ui.specialEffect.active = isBig && status === AVAILABLE;
    ui.normalBgImg.source = `activity/ui/12/auto/qrqd_img_qdk${status === UNAVAILABLE ? 'cheng' : 'huang'}`;
    UIUtils.setGrey(ui.blackGroup, isTaken);
    ui.getImg.active = isTaken;
  }

  private get loader() {
    const { itemData } = this.data;
    return itemData && EntityDataLoader.Ins.getDataLoader(itemData);
  }
}
