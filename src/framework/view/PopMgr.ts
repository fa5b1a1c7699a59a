import { COLOR_2_FONT_COLOR } from '#core/constant/display';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Listener } from '#runtime/Listener';
import { single } from '#runtime/single';
import { UILayerType } from './UIEnums';
import type { UIMgr } from './UIMgr';
import type { ViewClass } from './viewRef';

/** A message that shows for a moment. */
export interface PopMessage {
  text: string;
  /** Path of a picture in front of the text. */
  icon?: string;
  color?: number | string;
  /** Whether it shows in the middle of the screen instead of at the bottom. */
  middle?: boolean;
}

/** Data for the message about a reward; an entity's loader fits. */
interface Rewarded {
  readonly name: string;
  readonly icon: string;
  readonly num: number;
  /** Quality, 0 to 8. */
  readonly color: number;
}

/** Maximum number of waiting text messages; older ones are dropped. Rewards are always shown. */
const MAX_WAITING = 3;

/** Shows short messages over everything else. */
export class PopMgr extends Listener {
  static get Ins(): PopMgr {
    return single(PopMgr);
  }

  private view: ViewClass | undefined;
  private screens: UIMgr | undefined;
  /** Messages that the view hasn't taken over yet, because it may still be loading. */
  private readonly waiting: PopMessage[] = [];

  /** Sets the view for messages, and shows those that are waiting. */
  init(view: ViewClass, screens: UIMgr): void {
    this.view = view;
    this.screens = screens;
    if (this.waiting.length) this.openView();
  }

  show(text: string): void {
    this.add({ text });
  }

  addMidMsg(text: string): void {
    this.add({ text, middle: true });
  }

  addRewardMsg({ name, icon, num, color }: Rewarded): void {
    const text = NumberFormatUtils.formatNumStyle1(num, `${name} ×`);
    this.add({ text, icon, color: COLOR_2_FONT_COLOR[color] });
  }

  private add(message: PopMessage): void {
    if (!message.text) return;
    const { waiting } = this;
    waiting.push(message);
    const words = waiting.filter(({ icon }) => !icon);
    if (words.length > MAX_WAITING) waiting.splice(waiting.indexOf(words[0]), 1);
    this.openView();
  }

  private openView(): void {
    if (this.view) this.screens?.open(this.view, UILayerType.GM, this.waiting as never);
  }
}

export const MsgUtils = {
  addMidMsg: (text: string): void => PopMgr.Ins.addMidMsg(text),
};
