import { stopTweens, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { i18n } from '#runtime/i18n';
import type { PopMessage } from '../PopMgr';

const COME = 0.15;
const STAY = 1.4;
/** While others wait. */
const HASTE = 0.7;
const GO = 0.25;
/** Between two messages. */
const GAP = 12;
const ICON = 60;
/** What the plate is longer than its words. */
const ENDS = 100;

/** One message on its plate. */
export class Toast {
  /** Where its lower edge belongs. */
  private bottom = 0;
  /** The name of the stack in which it stands. */
  stack = '';

  constructor(readonly node: Node) {}

  /** Where its upper edge belongs. */
  get top(): number {
    return this.bottom + this.node.height;
  }

  /** Comes up with its lower edge at the foot of a stack, stays for a moment and fades. */
  play(
    message: PopMessage,
    { name, bottom }: { name: string; bottom: number },
    room: number,
    hurries: boolean,
    done: () => void,
  ): void {
    const { node } = this;
    this.hide();
    this.stack = name;
    this.bottom = bottom;
    node.setScale(0.7);
    node.opacity = 0;
    // A text has a size only while it lives.
    node.active = true;
    this.fill(message, room - ENDS);
    node.setPosition(0, bottom + node.height / 2);
    tween(node)
      .to(COME, { scale: 1, opacity: 255 }, { easing: 'OutBack' })
      .delay(hurries ? HASTE : STAY)
      .to(GO, { opacity: 0 })
      .call(done)
      .start();
  }

  /** Makes room for a newer message below. */
  riseAbove({ node: { height } }: Toast): void {
    this.bottom += height + GAP;
    tween(this.node)
      .to(COME, { y: this.bottom + this.node.height / 2 })
      .start();
  }

  hide(): void {
    stopTweens(this.node);
    this.node.active = false;
  }

  private fill({ text, icon, color }: PopMessage, room: number): void {
    const { node } = this;
    const label = node.find('toastText')?.getComponent(Label);
    const picture = node.find('toastIcon')?.getComponent(GameSprite);
    if (!label || !picture) return;
    const beside = icon ? ICON : 0;
    picture.node.active = Boolean(icon);
    picture.source = icon ?? '';
    label.node.color = color ?? 0xffffff;
    label.maxWidth = room - beside;
    label.string = i18n(text);
    // The plate is as large as its words.
    label.refresh();
    const { width, height } = label.node;
    node.setSize(width + beside + ENDS, Math.max(64, height + 26));
    label.node.x = beside / 2;
    picture.node.x = -width / 2;
  }
}
