import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

export interface Choice {
  readonly words: string;
  readonly onTap: () => void;
  /** Whether the choice can't be undone; its button is red then. */
  readonly isGrave?: boolean;
}

/** An entry of a menu that opens beside a row. */
export class ChoiceItem extends BaseItemRender<Choice> {
  private readonly ui = this.parts({ choiceBtn: CommonButtonComponent });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.choiceBtn, () => this.data.onTap());
  }

  override dataChanged(): void {
    const { choiceBtn } = this.ui;
    choiceBtn.string = this.data.words;
    if (choiceBtn.spriteBg) choiceBtn.spriteBg.source = this.data.isGrave ? 'kit/btn_coral' : 'kit/btn_blue';
  }
}
