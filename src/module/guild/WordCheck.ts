import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { isHarmless, sensitiveCheck } from '#module/player/sensitiveCheck';
import { Attempts } from '#runtime/Attempts';
import { i18n } from '#runtime/i18n';

/** A text that other players will read, and the message for its author if the platform rejects it. */
type Wording = readonly [text: string, refusal: string];

/** Has texts written by players checked by the platform before they are sent, where the platform asks for it. */
export class WordCheck {
  private readonly calls = new Attempts();

  /** Calls `pass` once all texts are accepted. Replies that arrive after a newer call or `cancel` are ignored. */
  ask(wordings: readonly Wording[], pass: () => void): void {
    this.calls.begin();
    if (!SDKMgr.Ins.getPerformConfig<unknown>(PerformType.ChatDetect, false)) {
      pass();
      return;
    }
    let pending = wordings.length;
    for (const [text, refusal] of wordings) {
      const judge = (error?: Error, answer?: string) => {
        if (error) PopMgr.Ins.show(i18n('请求失败，请重试'));
        else if (!isHarmless(answer)) PopMgr.Ins.show(i18n(refusal));
        else if (--pending === 0) pass();
      };
      sensitiveCheck(text, this.calls.bind(judge));
    }
  }

  cancel(): void {
    this.calls.begin();
  }
}
