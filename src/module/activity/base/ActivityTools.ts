import { BTN_COLOR, REWARD_STATUS } from '#core/constant/gameCodes';
import type { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { i18n } from '#runtime/i18n';

const { GRAY, YELLOW } = BTN_COLOR;

const faces: Readonly<Partial<Record<REWARD_STATUS, readonly [words: string, color: BTN_COLOR]>>> = {
  [REWARD_STATUS.UNAVAILABLE]: ['领取', GRAY],
  [REWARD_STATUS.RECEIVED]: ['已领取', GRAY],
  [REWARD_STATUS.CANBUY]: ['购买', YELLOW],
  [REWARD_STATUS.HASBUY]: ['已购买', GRAY],
  [REWARD_STATUS.GO_RECHARGE]: ['充值', YELLOW],
  [REWARD_STATUS.UNAVAILABLE_BUY]: ['购买', YELLOW],
};

/** For screens of activities that draw their buttons themselves. */
export class ActivityTools {
  /** Sets a button's text, colour and visibility by the status of its gift. */
  static updateBtn(button: CommonButtonComponent | undefined, status: REWARD_STATUS): void {
    if (!button) return;
    button.node.active = status !== REWARD_STATUS.NEXT_REWARD;
    const [words, color] = faces[status] ?? ['领取', YELLOW];
    button.string = i18n(words);
    button.color = color;
  }

  /** Returns the index of the last element that equals `value` as a text, or -1. */
  static indexOf(collection: Iterable<unknown>, value: unknown): number {
    return [...collection].findLastIndex((element) => String(element) === String(value));
  }
}
