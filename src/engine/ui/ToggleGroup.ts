import { Component } from '../scene/Component';
import { Toggle } from './Toggle';

/** Lets only one of the toggles below its node be checked. The others are unchecked before the event is sent. */
export class ToggleGroup extends Component {
  /** All toggles below its node, in their order. */
  get toggles(): Toggle[] {
    return this.node.getComponentsInChildren(Toggle);
  }

  checked(toggle: Toggle): void {
    for (const other of this.toggles) if (other !== toggle && other.isChecked) other.isChecked = false;
  }
}
