import { PopMgr } from '#framework/view/PopMgr';
import { checkWords } from '#module/player/sensitiveCheck';
import { Attempts } from '#runtime/Attempts';

/** A text that other players will read, and the message for its author if the platform rejects it. */
type Wording = readonly [text: string, refusal: string];

/** Has texts written by players checked by the platform before they are sent, where the platform asks for it. */
export class WordCheck {
  private readonly calls = new Attempts();

  /** Calls `pass` once all texts are accepted. Replies that arrive after a newer call or `cancel` are ignored. */
  ask(wordings: readonly Wording[], pass: () => void): void {
    this.calls.begin();
    let pending = wordings.length;
    for (const [text, refusal] of wordings) {
      const judge = (fault: string | undefined) => {
        if (fault) PopMgr.Ins.show(fault);
        else if (--pending === 0) pass();
      };
      checkWords(text, refusal, this.calls.bind(judge));
    }
  }

  cancel(): void {
    this.calls.begin();
  }
}
