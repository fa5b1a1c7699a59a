import { Node } from '#engine/scene/Node';
import { EditBox, EditBoxEvent } from '#engine/text/edit/EditBox';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { i18n } from '#runtime/i18n';

/** Difference between the widths of the frame and of the text in it. */
const FRAME_PADDING = 8;

/** Text field of a command, with its prompt. */
export class GMConfigComp extends BaseComponent {
  private readonly ui = this.parts({ prompt: Label, editFrame: Node, edit: EditBox });
  /** Called at each change of the text. Set anew by each command that the row shows. */
  onTyped: (text: string) => void = () => {};

  get text(): string {
    return this.ui.edit.string;
  }

  override onEnable(): void {
    super.onEnable();
    this.hear(this.ui.edit.node, EditBoxEvent.Changed, ({ string }) => this.onTyped(string));
  }

  show(prompt: string, text: string, x: number, width: number): void {
    const { prompt: label, editFrame, edit } = this.ui;
    label.string = i18n(prompt);
    label.node.width = width;
    editFrame.width = width;
    edit.node.width = width - FRAME_PADDING;
    edit.string = text;
    this.node.x = x;
    this.node.width = width;
  }
}
