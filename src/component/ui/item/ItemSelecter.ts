import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';
import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { ListEvent } from '#framework/view/list/Cell';
import { BaseItem } from './BaseItem';

export interface ItemSelecterData extends EntityRecord {
  /** Whether a tap chooses it. */
  selectEnable?: boolean;
  isSelect?: boolean;
}

/** An entity that can be chosen. It only reports taps; its list decides what is chosen. */
export class ItemSelecter extends BaseComponent {
  /** `mark` shows while the entity is chosen, `socket` while it can be. */
  private readonly ui = this.parts({ item: BaseItem, mark: Node, socket: Node });
  index = 0;
  private record: ItemSelecterData | undefined;
  private chosen = false;

  get data(): ItemSelecterData | undefined {
    return this.record;
  }
  set data(value: ItemSelecterData | undefined) {
    this.record = value;
    this.ui.item.data = value;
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
    this.hear(this.node, TouchType.TOUCH_END, this.handleTap);
  }

  private drawMarks(): void {
    this.ui.mark.active = this.chosen;
    this.ui.socket.active = this.record?.selectEnable === true;
  }

  private handleTap(): void {
    if (this.record?.selectEnable) this.node.emit(ListEvent.ListItemTouched, this.index, !this.chosen);
  }
}
