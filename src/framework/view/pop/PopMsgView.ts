import { tween } from '#engine/motion/Tween';
import { copyNode } from '#engine/prefab/copyNode';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { i18n } from '#framework/runtime/i18n';
import { BaseView } from '../base/BaseView';
import type { PopMessage } from '../PopMgr';

const STAY = 1.4;
const RISE = 76;
/** Older messages make room for new ones. */
const MOST = 4;

/** The toasts: each comes up, pushes the older ones higher, and fades. */
export class PopMsgView extends BaseView<PopMessage> {
  private readonly ui = this.parts({ toast: Node });
  private readonly spare: Node[] = [];
  private shown: Node[] = [];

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
  }

  override updateView(message?: PopMessage): void {
    if (!message) return;
    const toast = this.spare.pop() ?? this.makeToast();
    for (const older of this.shown)
      tween(older)
        .to(0.15, { y: older.y + RISE })
        .start();
    toast.setPosition(0, message.middle ? 0 : this.root.height / 6);
    toast.setScale(0.7);
    toast.opacity = 0;
    // A text has a size only while it lives.
    toast.active = true;
    this.fill(toast, message);
    this.shown.push(toast);
    if (this.shown.length > MOST) this.putAway(this.shown[0]);
    tween(toast)
      .to(0.15, { scale: 1, opacity: 255 }, { easing: 'OutBack' })
      .delay(STAY)
      .to(0.25, { opacity: 0 })
      .call(() => this.putAway(toast))
      .start();
  }

  private makeToast(): Node {
    const toast = copyNode(this.ui.toast);
    this.root.addChild(toast);
    return toast;
  }

  private fill(toast: Node, { text, icon, color }: PopMessage): void {
    const label = toast.find('toastText')?.getComponent(Label);
    const picture = toast.find('toastIcon')?.getComponent(GameSprite);
    if (!label || !picture) return;
    picture.node.active = Boolean(icon);
    picture.source = icon ?? '';
    label.node.color = color ?? 0xffffff;
    label.string = i18n(text);
    // The plate is as long as its words.
    label.refresh();
    const width = Math.min(640, label.node.width + (icon ? 60 : 0));
    toast.setSize(width + 100, toast.height);
    label.node.x = icon ? 30 : 0;
    picture.node.x = -width / 2 + 22;
  }

  private putAway(toast: Node): void {
    const place = this.shown.indexOf(toast);
    if (place < 0) return;
    this.shown.splice(place, 1);
    toast.active = false;
    this.spare.push(toast);
  }
}
