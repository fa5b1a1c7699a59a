import { type EventTouch, TouchType } from '../input/EventTouch';
import { Component } from '../scene/Component';
import type { Node } from '../scene/Node';

export enum ToggleEvent {
  /** The player has changed it; code that sets the state raises nothing. */
  Toggled = 'toggled',
}

/** A box to tick. */
export class Toggle extends Component {
  static settings: readonly string[] = ['checkMark', 'isChecked'];

  /** Shows while it is checked. */
  checkMark: Node | undefined;
  /** Set by the group that it belongs to. */
  group: { mayUncheck: boolean; checked(toggle: Toggle): void } | undefined;
  private checked = false;

  get isChecked(): boolean {
    return this.checked;
  }
  set isChecked(value: boolean) {
    this.checked = value;
    if (this.checkMark) this.checkMark.active = value;
    if (value) this.group?.checked(this);
  }

  override onLoad(): void {
    if (this.checkMark) this.checkMark.active = this.checked;
  }

  override onEnable(): void {
    this.node.on(TouchType.TOUCH_END, this.onTap, this);
  }

  override onDisable(): void {
    this.node.off(TouchType.TOUCH_END, this.onTap, this);
  }

  private onTap(_touch: EventTouch): void {
    if (this.checked && this.group && !this.group.mayUncheck) return;
    this.isChecked = !this.checked;
    this.node.emit(ToggleEvent.Toggled, this);
    this.node.parent?.emit(ToggleEvent.Toggled, this);
  }
}
