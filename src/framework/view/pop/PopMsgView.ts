import { copyNode } from '#engine/prefab/copyNode';
import { frame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { TimeMgr } from '#runtime/TimeMgr';
import { BaseView } from '../base/BaseView';
import type { OpenView } from '../OpenViews';
import type { PopMessage } from '../PopMgr';
import { windowInsets } from '../safeArea';
import { UIEventType } from '../UIEnums';
import { UIMgr } from '../UIMgr';
import { Toast } from './Toast';

/** Minimum distance of messages from the sides of the screen. */
const SIDE_MARGIN = 20;
const BOTTOM_MARGIN = 10;
/** Distance between a moment's title and the messages above it. */
const TITLE_GAP = 12;
/** Height of a message with one line of text, including its distance to the next one. */
const MESSAGE_HEIGHT = 76;
const MIDDLE_STACK_HEIGHT = 4 * MESSAGE_HEIGHT;
/** Seconds for which rewards wait at most for a screen that loads. */
const MAX_LOADING_WAIT = 2;

/** An area where messages are stacked, with its lower and upper y. */
interface Stack {
  readonly name: 'foot' | 'title' | 'middle';
  readonly bottom: number;
  readonly top: number;
}

/**
 * Shows the toasts. They appear at the bottom of the screen, where no titles, tabs or currencies are, and replace one
 * another. While a moment shows, they are stacked above its title.
 */
export class PopMsgView extends BaseView<PopMessage[]> {
  private readonly ui = this.parts({ toast: Node });
  private readonly spare: Toast[] = [];
  /** Visible messages, oldest first. */
  private shown: Toast[] = [];
  private readonly rewards: PopMessage[] = [];
  /** Screens that rewards have waited for long enough. */
  private readonly slow = new WeakSet<OpenView>();
  /** Ends the wait for the screens that load; 0 if rewards don't wait for any. */
  private loadingTimer = 0;

  constructor() {
    super();
    this.skinName = 'login/prefabs/view/popMsgView';
    this.isBlockInputEvents = false;
    this.isPlayDefaultCloseSound = false;
    this.alwaysCache = true;
  }

  override init(root: Node): void {
    root.touchless = true;
    this.ui.toast.active = false;
    this.spare.push(new Toast(this.ui.toast));
  }

  override updateView(messages?: PopMessage[]): void {
    for (const message of messages?.splice(0) ?? []) {
      const stack = this.stackOf(message);
      // A new text pushes older messages out, but a reward waits until there is room.
      const occupied = Math.max(stack.bottom, ...this.shownOn(stack).map(({ top }) => top));
      if (message.icon && (this.mustWait() || occupied + MESSAGE_HEIGHT > stack.top))
        this.rewards.push(message);
      else this.showMessage(message, stack);
    }
  }

  override addEvents(): void {
    this.hear(UIMgr.Ins, UIEventType.Open, () => {
      this.leaveFoot();
      this.showRewards();
    });
    this.hear(UIMgr.Ins, UIEventType.Close, this.showRewards);
  }

  override onClose(): void {
    super.onClose();
    this.rewards.length = 0;
    for (const toast of [...this.shown]) this.putAway(toast);
  }

  private showRewards(): void {
    this.updateView(this.rewards.splice(0));
  }

  /**
   * Whether rewards must wait for a screen that has begun to load, because the front screen decides where they show.
   * The first call begins the wait.
   */
  private mustWait(): boolean {
    const loading = UIMgr.Ins.place.covers.filter((cover) => !cover.view && !this.slow.has(cover));
    if (!loading.length) return false;
    this.loadingTimer ||= TimeMgr.callLater(MAX_LOADING_WAIT, () => {
      this.loadingTimer = 0;
      for (const cover of loading) this.slow.add(cover);
      this.showRewards();
    });
    return true;
  }

  private showMessage(message: PopMessage, stack: Stack): void {
    const toast = this.spare.pop() ?? new Toast(this.root.addChild(copyNode(this.ui.toast)));
    toast.play(message, stack, this.root.width - 2 * SIDE_MARGIN, this.rewards.length > 0, () => {
      this.putAway(toast);
      const next = this.mustWait() ? undefined : this.rewards.shift();
      if (next) this.showMessage(next, this.stackOf(next));
    });
    for (const older of this.shownOn(stack)) {
      older.riseAbove(toast);
      if (older.top > stack.top) this.putAway(older);
    }
    this.shown.push(toast);
  }

  /** When a moment has opened, moves the message at the bottom of the screen above the moment's title. */
  private leaveFoot(): void {
    const stack = this.stackOf({});
    const toast = this.shown.find((each) => each.stack === 'foot');
    if (!toast || stack.name === 'foot') return;
    for (const older of this.shownOn(stack)) older.riseAbove(toast);
    toast.moveTo(stack);
  }

  private shownOn({ name }: Stack): Toast[] {
    return this.shown.filter(({ stack }) => stack === name);
  }

  private stackOf({ middle }: Partial<PopMessage>): Stack {
    const half = this.root.height / 2;
    const view = UIMgr.Ins.place.front?.view;
    const title = view?.stays ? view.getNode('titlePlace') : undefined;
    if (title) {
      // The screen may have just been filled, which can move its title.
      frame.layouts.run();
      const top = this.root.toLocal(title.toWorld({ x: 0, y: title.height * (1 - title.anchorY) })).y;
      const bottom = Math.min(Math.max(half / 2, top + TITLE_GAP), half - MESSAGE_HEIGHT);
      return { name: 'title', bottom, top: half };
    }
    if (middle) return { name: 'middle', bottom: 0, top: MIDDLE_STACK_HEIGHT };
    const bottom = windowInsets().bottom + BOTTOM_MARGIN - half;
    return { name: 'foot', bottom, top: bottom + MESSAGE_HEIGHT };
  }

  private putAway(toast: Toast): void {
    const index = this.shown.indexOf(toast);
    if (index < 0) return;
    this.shown.splice(index, 1);
    toast.hide();
    this.spare.push(toast);
  }
}
