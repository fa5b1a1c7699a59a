import { COLOR_2_FONT_COLOR } from '#core/constant/display';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Listener } from '#runtime/Listener';
import { single } from '#runtime/single';
import { UILayerType } from './UIEnums';
import type { UIMgr } from './UIMgr';
import type { ViewClass } from './viewRef';

/** Something to say for a moment. */
export interface PopMessage {
  text: string;
  /** Path of a picture before the words. */
  icon?: string;
  color?: number | string;
  /** In the middle of the screen instead of its upper third. */
  middle?: boolean;
}

/** What a reward toast tells of: an entity's loader. */
interface Rewarded {
  readonly name: string;
  readonly icon: string;
  readonly num: number;
  /** Quality, 0 to 8. */
  readonly color: number;
}

/** Older news is none by the time that it could be shown. Rewards always are. */
const MOST_WAITING = 3;

/** Short messages over everything else. */
export class PopMgr extends Listener {
  static get Ins(): PopMgr {
    return single(PopMgr);
  }

  private view: ViewClass | undefined;
  private screens: UIMgr | undefined;
  /** Said, but not yet taken over by the view: it may still load. */
  private readonly waiting: PopMessage[] = [];

  /** Messages show from now on. */
  init(view: ViewClass, screens: UIMgr): void {
    this.view = view;
    this.screens = screens;
    if (this.waiting.length) this.openView();
  }

  show(text: string): void {
    this.say({ text });
  }

  addMidMsg(text: string): void {
    this.say({ text, middle: true });
  }

  addRewardMsg({ name, icon, num, color }: Rewarded): void {
    const text = NumberFormatUtils.formatNumStyle1(num, `${name} ×`);
    this.say({ text, icon, color: COLOR_2_FONT_COLOR[color] });
  }

  private say(message: PopMessage): void {
    if (!message.text) return;
    const { waiting } = this;
    waiting.push(message);
    const words = waiting.filter(({ icon }) => !icon);
    if (words.length > MOST_WAITING) waiting.splice(waiting.indexOf(words[0]), 1);
    this.openView();
  }

  private openView(): void {
    if (this.view) this.screens?.open(this.view, UILayerType.GM, this.waiting as never);
  }
}

export const MsgUtils = {
  addMidMsg: (text: string): void => PopMgr.Ins.addMidMsg(text),
};
