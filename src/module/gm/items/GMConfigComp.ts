import { Node } from '#engine/scene/Node';
import { EditBox, EditBoxEvent } from '#engine/text/edit/EditBox';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { i18n } from '#runtime/i18n';

/** Room between a frame and what is typed in it. */
const EDGE = 8;

/** Something that a command wants to be told. */
export class GMConfigComp extends BaseComponent {
  private readonly ui = this.parts({ prompt: Label, editFrame: Node, edit: EditBox });
  /** What is typed belongs to the row that shows. */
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
    edit.node.width = width - EDGE;
    edit.string = text;
    this.node.x = x;
    this.node.width = width;
  }
}
