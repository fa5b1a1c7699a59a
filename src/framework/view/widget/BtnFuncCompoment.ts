import { type EventTouch, TouchType } from '#engine/input/EventTouch';
import { BaseComponent } from '#extension/components/BaseComponent';

/** Calls a function when its node is tapped. The function is given by name, and belongs to a component of the node. */
export class BtnFuncCompoment extends BaseComponent {
  static settings: readonly string[] = ['func'];

  func = '';

  override onEnable(): void {
    this.hear(this.node, TouchType.TOUCH_END, this.handleTap);
  }

  private handleTap(touch: EventTouch): void {
    for (const component of this.node.components) {
      const handler = (component as unknown as Record<string, unknown>)[this.func];
      if (component !== this && typeof handler === 'function') handler.call(component, touch);
    }
  }
}
