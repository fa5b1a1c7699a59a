import { TouchType } from '../input/EventTouch';
import { Component } from '../scene/Component';
import type { Node } from '../scene/Node';
import type { ToggleGroup } from './ToggleGroup';

export enum ToggleEvent {
  /** The player has changed the toggle; changes by code send no event. Also sent on the node of its group. */
  Toggled = 'toggled',
}

declare module '../scene/NodeEvents' {
  interface NodeEventMap {
    [ToggleEvent.Toggled]: [toggle: Toggle];
  }
}

/** A box to tick. */
export class Toggle extends Component {
  static settings: readonly string[] = ['checkMark', 'isChecked'];

  /** Shows while it is checked. */
  checkMark: Node | undefined;
  private checked = false;

  get isChecked(): boolean {
    return this.checked;
  }
  set isChecked(value: boolean) {
    this.checked = value;
    if (this.checkMark) this.checkMark.active = value;
    if (value) this.group?.checked(this);
  }

  /** The nearest group among the toggle's ancestors. */
  get group(): ToggleGroup | undefined {
    for (let node: Node | undefined = this.node; node; node = node.parent) {
      const group = node.getComponent<ToggleGroup>('ToggleGroup');
      if (group) return group;
    }
    return undefined;
  }

  override onLoad(): void {
    if (this.checkMark) this.checkMark.active = this.checked;
  }

  override onEnable(): void {
    this.node.on(TouchType.TOUCH_END, this.handleTap, this);
  }

  override onDisable(): void {
    this.node.off(TouchType.TOUCH_END, this.handleTap, this);
  }

  private handleTap(): void {
    const { group } = this;
    if (this.checked && group) return;
    this.isChecked = !this.checked;
    this.node.emit(ToggleEvent.Toggled, this);
    if (group && group.node !== this.node) group.node.emit(ToggleEvent.Toggled, this);
  }
}
