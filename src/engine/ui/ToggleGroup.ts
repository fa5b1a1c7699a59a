import { Component } from '../scene/Component';
import { Toggle } from './Toggle';

/** Lets only one of the toggles below its node be checked. The others are off before the event comes. */
export class ToggleGroup extends Component {
  static settings: readonly string[] = ['mayUncheck'];

  /** Whether a tap on the checked one switches it off. */
  mayUncheck = false;

  /** In their order. */
  get toggles(): Toggle[] {
    return this.node.getComponentsInChildren(Toggle);
  }

  checked(toggle: Toggle): void {
    for (const other of this.toggles) if (other !== toggle && other.isChecked) other.isChecked = false;
  }
}
