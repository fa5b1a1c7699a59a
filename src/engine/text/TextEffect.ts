import { Component } from '../scene/Component';
import { TextComponent } from './TextComponent';

/** A component that changes how the text on its node is drawn. It can come, go and be switched off at any time. */
export abstract class TextEffect extends Component {
  override get enabled(): boolean {
    return super.enabled;
  }
  override set enabled(value: boolean) {
    if (value === super.enabled) return;
    super.enabled = value;
    this.tellText();
  }

  override onLoad(): void {
    this.tellText();
  }

  override onDestroy(): void {
    this.tellText();
  }

  protected tellText(): void {
    this.node?.getComponent(TextComponent)?.redraw();
  }
}
