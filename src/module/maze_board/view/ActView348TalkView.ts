import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BasePanel } from '#framework/view/base/BasePanel';
import { i18n } from '#runtime/i18n';

export interface MazeQuestion {
  readonly question: string;
  readonly lb1: string;
  readonly lb2: string;
  /** `type`: number of the button, 1 or 2. */
  readonly clickCB: (answer: { type: number }) => void;
}

/** Question on the Skyway, which only an answer closes. */
export class ActView348TalkView extends BasePanel<MazeQuestion> {
  override skinName = 'activity/prefabs/views/348/ActView348TalkView';
  override isClickMaskerToClose = false;
  private readonly ui = this.parts({
    question: Label,
    btn_1: CommonButtonComponent,
    btn_2: CommonButtonComponent,
  });
  private shownQuestion: MazeQuestion | undefined;

  override updateView(shownQuestion = this.shownQuestion): void {
    this.shownQuestion = shownQuestion;
    if (!shownQuestion) return;
    this.ui.question.string = i18n(shownQuestion.question);
    this.ui.btn_1.string = i18n(shownQuestion.lb1);
    this.ui.btn_2.string = i18n(shownQuestion.lb2);
  }

  override addEvents(): void {
    for (const [i, button] of [this.ui.btn_1, this.ui.btn_2].entries()) {
      this.onTap(button, () => {
        const { shownQuestion } = this;
        this.close();
        shownQuestion?.clickCB({ type: i + 1 });
      });
    }
  }
}
