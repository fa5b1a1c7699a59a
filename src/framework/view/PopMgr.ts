import { Listener } from '#framework/runtime/Listener';
import { single } from '#framework/runtime/single';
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
}

/** Short messages over everything else. */
export class PopMgr extends Listener {
  static get Ins(): PopMgr {
    return single(PopMgr);
  }

  private view: ViewClass | undefined;
  private screens: UIMgr | undefined;
  /** Said before there was anything to show it on. */
  private waiting: PopMessage[] = [];

  /** Messages show from now on. */
  init(view: ViewClass, screens: UIMgr): void {
    this.view = view;
    this.screens = screens;
    for (const message of this.waiting.splice(0)) this.say(message);
  }

  show(text: string): void {
    this.say({ text });
  }

  addMidMsg(text: string): void {
    this.say({ text, middle: true });
  }

  addRewardMsg(reward: Rewarded): void {
    this.say({ text: `${reward.name} ×${reward.num}`, icon: reward.icon });
  }

  private say(message: PopMessage): void {
    if (!message.text) return;
    if (!this.view || !this.screens) {
      this.log(message.text);
      this.waiting = [...this.waiting.slice(-2), message];
      return;
    }
    this.screens.open(this.view, UILayerType.GM, message as never);
  }
}

export const MsgUtils = {
  addMidMsg: (text: string): void => PopMgr.Ins.addMidMsg(text),
};
