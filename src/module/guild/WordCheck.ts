import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { isHarmless, sensitiveCheck } from '#module/player/sensitiveCheck';
import { i18n } from '#runtime/i18n';

/** A text that other players will read, and the message for its author if the platform rejects it. */
type Wording = readonly [text: string, refusal: string];

/** Has texts written by players checked by the platform before they are sent, where the platform asks for it. */
export class WordCheck {
  private lastCall = 0;

  /** Calls `pass` once all texts are accepted. Replies that arrive after a newer call or `cancel` are ignored. */
  ask(wordings: readonly Wording[], pass: () => void): void {
    const call = ++this.lastCall;
    if (!SDKMgr.Ins.getPerformConfig<unknown>(PerformType.ChatDetect, false)) {
      pass();
      return;
    }
    let pending = wordings.length;
    for (const [text, refusal] of wordings) {
      sensitiveCheck(text, (error, answer) => {
        if (call !== this.lastCall) return;
        if (error) PopMgr.Ins.show(i18n('请求失败，请重试'));
        else if (!isHarmless(answer)) PopMgr.Ins.show(i18n(refusal));
        else if (--pending === 0) pass();
      });
    }
  }

  cancel(): void {
    this.lastCall++;
  }
}
