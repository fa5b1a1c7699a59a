import { VipUpgradeLO } from '#config/table/shops';
import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListEvent } from '#framework/view/list/Cell';
import { i18n } from '#runtime/i18n';

export interface PrivilegeData {
  readonly level: number;
  /** The player's own VIP level. */
  readonly curLevel: number;
  readonly isSelect: boolean;
  /** Whether the player has taken the level's gift. */
  readonly buyInfo: boolean;
  readonly alterOptiId: number;
}

const DOT_OFFSET = { x: 50, y: 28 };

/** Cell of a VIP level in the list of all levels. */
export class PrivilegeItem extends BaseItemRender<PrivilegeData> {
  private readonly ui = this.parts({
    node_normal: Node,
    node_select: Node,
    lb_level: Label,
    lock: Node,
    item_name: Label,
  });

  override onEnable(): void {
    super.onEnable();
    this.hear(this.node, TouchType.TOUCH_END, this.onTouch);
    this.redraw();
  }

  override onDisable(): void {
    super.onDisable();
    NoticeMgr.Ins.removeNoticeImg(this.node);
  }

  override dataChanged(): void {
    const { ui } = this;
    const { level, curLevel, isSelect, buyInfo } = this.data;
    ui.node_select.active = isSelect;
    ui.node_normal.active = !isSelect;
    ui.lb_level.node.color = isSelect ? '#ffffff' : '#fee0c2';
    ui.lb_level.string = level === curLevel ? i18n('当前') : `VIP${level}`;
    ui.item_name.string = VipUpgradeLO.get(level) ? String(level) : '';
    ui.lock.active = level > curLevel;
    NoticeMgr.Ins.setNoticeImg(this.node, level <= curLevel && !buyInfo, DOT_OFFSET, 0.8);
  }

  /** Dispatched later, as the list redraws its cells and the touch has to end before that. */
  private onTouch(): void {
    this.scheduleOnce(() => this.node.emit(ListEvent.ListItemTouched, this.index, true));
  }
}
