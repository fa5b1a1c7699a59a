import { type Toggle, ToggleEvent } from '#engine/ui/Toggle';
import { ComponentListener } from '#extension/components/ComponentListener';

export enum ComponentEventHandlerEvent {
  /** [toggle]: the player has ticked one of the node's toggles. */
  Event1 = 'event1',
}

/** Passes the events of a node's toggles on to the listeners of this component. */
export class ComponentEventHandler extends ComponentListener<{
  [ComponentEventHandlerEvent.Event1]: [toggle: Toggle];
}> {
  override onEnable(): void {
    super.onEnable();
    this.hear(this.node, ToggleEvent.Toggled, this.relay);
  }

  private relay(toggle: Toggle): void {
    this.dispatchEvent(ComponentEventHandlerEvent.Event1, toggle);
  }
}
