import { TouchType } from '#engine/input/EventTouch';
import type { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';
import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { ListEvent } from '#framework/view/list/Cell';
import type { BaseItem } from './BaseItem';

export interface ItemSelecterData extends EntityRecord {
  /** Whether a tap chooses it. */
  selectEnable?: boolean;
  isSelect?: boolean;
}

/** An entity that can be chosen. It only tells of the tap: its list decides what is chosen. */
export class ItemSelecter extends BaseComponent {
  static settings: readonly string[] = ['item', 'mark', 'socket'];

  item: BaseItem | undefined;
  /** Shown while it is chosen; the other one while it could be. */
  mark: Node | undefined;
  socket: Node | undefined;
  index = 0;
  private record: ItemSelecterData | undefined;
  private chosen = false;

  get data(): ItemSelecterData | undefined {
    return this.record;
  }
  set data(value: ItemSelecterData | undefined) {
    this.record = value;
    if (this.item) this.item.data = value;
    if (value?.isSelect) this.chosen = true;
    this.drawMarks();
  }

  get isSelect(): boolean {
    return this.chosen;
  }
  set isSelect(value: boolean) {
    this.chosen = value;
    this.drawMarks();
  }

  override onEnable(): void {
    super.onEnable();
    this.node.on(TouchType.TOUCH_END, this.onTap, this);
  }

  override onDisable(): void {
    super.onDisable();
    this.node.off(TouchType.TOUCH_END, this.onTap, this);
  }

  private drawMarks(): void {
    if (this.mark) this.mark.active = this.chosen;
    if (this.socket) this.socket.active = this.record?.selectEnable === true;
  }

  private onTap(): void {
    if (this.record?.selectEnable) this.node.emit(ListEvent.ListItemTouched, this.index, !this.chosen);
  }
}
