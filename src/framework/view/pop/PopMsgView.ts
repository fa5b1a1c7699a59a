import { copyNode } from '#engine/prefab/copyNode';
import { Node } from '#engine/scene/Node';
import { BaseView } from '../base/BaseView';
import type { PopMessage } from '../PopMgr';
import { Toast } from './Toast';

/** Older messages make room for new ones; only rewards wait for it. */
const MOST = 4;
/** What is free beside the longest messages. */
const EDGE = 20;

/** The toasts: each comes up, pushes the older ones higher, and fades. Its data are the messages to show. */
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
      if (message.icon && this.shown.length >= MOST) this.rewards.push(message);
      else this.showMessage(message);
    }
  }

  override onClose(): void {
    super.onClose();
    this.rewards.length = 0;
    for (const toast of [...this.shown]) this.putAway(toast);
  }

  private showMessage(message: PopMessage): void {
    const { width, height } = this.root;
    const toast = this.spare.pop() ?? new Toast(this.root.addChild(copyNode(this.ui.toast)));
    // Above the title of a reward.
    const bottom = message.middle ? 0 : height / 4;
    toast.play(message, bottom, width - 2 * EDGE, () => {
      this.putAway(toast);
      const next = this.rewards.shift();
      if (next) this.showMessage(next);
    });
    for (const older of this.shown) if (older.isMiddle === toast.isMiddle) older.riseAbove(toast);
    this.shown.push(toast);
    if (this.shown.length > MOST) this.putAway(this.shown[0]);
  }

  private putAway(toast: Toast): void {
    const place = this.shown.indexOf(toast);
    if (place < 0) return;
    this.shown.splice(place, 1);
    toast.hide();
    this.spare.push(toast);
  }
}
