import { copyNode } from '#engine/prefab/copyNode';
import { frame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { BaseView } from '../base/BaseView';
import type { PopMessage } from '../PopMgr';
import { windowInsets } from '../safeArea';
import { UIEventType } from '../UIEnums';
import { UIMgr } from '../UIMgr';
import { Toast } from './Toast';

/** What is free beside the longest messages, below the lowest one, and above a title. */
const [EDGE, FOOT, GAP] = [20, 10, 12];
/** What a message of one line takes. */
const STEP = 76;
/** How high they pile up in the middle. */
const PILE = 4 * STEP;

/** A place where messages stand one above the other, between two heights. */
interface Stack {
  readonly name: 'foot' | 'title' | 'middle';
  readonly bottom: number;
  readonly top: number;
}

/**
 * The toasts. Titles, tabs and what the player owns stand above, so they come up at the foot of the screen, one at a
 * time: who reads on has seen the last one. Over a moment they pile up above its title.
 */
export class PopMsgView extends BaseView<PopMessage[]> {
  private readonly ui = this.parts({ toast: Node });
  private readonly spare: Toast[] = [];
  /** The oldest first. */
  private shown: Toast[] = [];
  private readonly rewards: PopMessage[] = [];

  constructor() {
    super();
    this.skinName = 'login/prefabs/view/popMsgView';
    this.isBlockInputEvents = false;
    this.isPlayDefaultCloseSound = false;
    this.alwaysCache = true;
  }

  override init(root: Node, standsAlone?: boolean): void {
    super.init(root, standsAlone);
    root.touchless = true;
    this.ui.toast.active = false;
    this.spare.push(new Toast(this.ui.toast));
  }

  override updateView(messages?: PopMessage[]): void {
    for (const message of messages?.splice(0) ?? []) {
      const stack = this.stackOf(message);
      // Older words make room for new ones; only rewards wait for it.
      const taken = Math.max(stack.bottom, ...this.shownOn(stack).map(({ top }) => top));
      if (message.icon && (taken + STEP > stack.top || isFrontLoading())) this.rewards.push(message);
      else this.showMessage(message, stack);
    }
  }

  override addEvents(): void {
    const goOn = () => this.updateView(this.rewards.splice(0));
    this.hear(UIMgr.Ins, UIEventType.Open, goOn);
    this.hear(UIMgr.Ins, UIEventType.Close, goOn);
  }

  override onClose(): void {
    super.onClose();
    this.rewards.length = 0;
    for (const toast of [...this.shown]) this.putAway(toast);
  }

  private showMessage(message: PopMessage, stack: Stack): void {
    const toast = this.spare.pop() ?? new Toast(this.root.addChild(copyNode(this.ui.toast)));
    toast.play(message, stack, this.root.width - 2 * EDGE, this.rewards.length > 0, () => {
      this.putAway(toast);
      const next = isFrontLoading() ? undefined : this.rewards.shift();
      if (next) this.showMessage(next, this.stackOf(next));
    });
    for (const older of this.shownOn(stack)) {
      older.riseAbove(toast);
      if (older.top > stack.top) this.putAway(older);
    }
    this.shown.push(toast);
  }

  private shownOn({ name }: Stack): Toast[] {
    return this.shown.filter(({ stack }) => stack === name);
  }

  private stackOf({ middle }: PopMessage): Stack {
    const half = this.root.height / 2;
    const view = UIMgr.Ins.place.front?.view;
    const title = view?.stays ? view.getNode('titlePlace') : undefined;
    if (title) {
      // It may just have been filled.
      frame.layouts.run();
      const top = this.root.toLocal(title.toWorld({ x: 0, y: title.height * (1 - title.anchorY) })).y;
      const bottom = Math.min(Math.max(half / 2, top + GAP), half - STEP);
      return { name: 'title', bottom, top: half };
    }
    if (middle) return { name: 'middle', bottom: 0, top: PILE };
    const bottom = windowInsets().bottom + FOOT - half;
    return { name: 'foot', bottom, top: bottom + STEP };
  }

  private putAway(toast: Toast): void {
    const place = this.shown.indexOf(toast);
    if (place < 0) return;
    this.shown.splice(place, 1);
    toast.hide();
    this.spare.push(toast);
  }
}

/** Whether a screen is about to come in front. Only then it is known where rewards have their place. */
function isFrontLoading(): boolean {
  return UIMgr.Ins.place.covers.some(({ view }) => !view);
}
