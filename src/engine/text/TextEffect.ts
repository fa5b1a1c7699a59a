import { Component } from '../scene/Component';
import { TextComponent } from './TextComponent';

/** A component that changes how the text on its node is drawn. It can be added, removed and disabled at any time. */
export abstract class TextEffect extends Component {
  override get enabled(): boolean {
    return super.enabled;
  }
  override set enabled(value: boolean) {
    if (value === super.enabled) return;
    super.enabled = value;
    this.redrawText();
  }

  override onLoad(): void {
    this.redrawText();
  }

  override onDestroy(): void {
    this.redrawText();
  }

  protected redrawText(): void {
    this.node?.getComponent(TextComponent)?.redraw();
  }
}
