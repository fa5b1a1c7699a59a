import { type EventTouch, TouchType } from '#engine/input/EventTouch';
import { BaseComponent } from '#extension/components/BaseComponent';

/** On a tap of its node it calls the named function of a component on the same node. */
export class BtnFuncCompoment extends BaseComponent {
  static settings: readonly string[] = ['func'];

  func = '';

  override onEnable(): void {
    this.node.on(TouchType.TOUCH_END, this.onTap, this);
  }

  override onDisable(): void {
    this.node.off(TouchType.TOUCH_END, this.onTap, this);
  }

  private onTap(touch: EventTouch): void {
    for (const component of this.node.components) {
      const handler = (component as unknown as Record<string, unknown>)[this.func];
      if (component !== this && typeof handler === 'function') handler.call(component, touch);
    }
  }
}
