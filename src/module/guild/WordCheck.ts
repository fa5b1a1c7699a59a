import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { isHarmless, sensitiveCheck } from '#module/player/sensitiveCheck';
import { i18n } from '#runtime/i18n';

/** A text that others will read, and what its writer hears when the platform objects to it. */
type Wording = readonly [text: string, refusal: string];

/** Sends what players have written only after the platform has let it pass, wherever it wants to be asked. */
export class WordCheck {
  private latest = 0;

  /** `pass` follows once all are found harmless. A newer call, or `forget`, makes this one's answers count for nothing. */
  ask(wordings: readonly Wording[], pass: () => void): void {
    const call = ++this.latest;
    if (!SDKMgr.Ins.getPerformConfig<unknown>(PerformType.ChatDetect, false)) {
      pass();
      return;
    }
    let left = wordings.length;
    for (const [text, refusal] of wordings) {
      sensitiveCheck(text, (error, answer) => {
        if (call !== this.latest) return;
        if (error) PopMgr.Ins.show(i18n('请求失败，请重试'));
        else if (!isHarmless(answer)) PopMgr.Ins.show(i18n(refusal));
        else if (--left === 0) pass();
      });
    }
  }

  forget(): void {
    this.latest++;
  }
}
