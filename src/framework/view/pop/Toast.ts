import { stopTweens, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { i18n } from '#runtime/i18n';
import type { PopMessage } from '../PopMgr';

const APPEAR_TIME = 0.15;
const STAY_TIME = 1.4;
/** Seconds that a message stays while others are waiting. */
const SHORT_STAY_TIME = 0.7;
const FADE_TIME = 0.25;
/** Distance between two messages. */
const GAP = 12;
const ICON_WIDTH = 60;
/** Width of the plate beyond its text, both sides together. */
const PLATE_PADDING = 100;

/** One message on its plate. */
export class Toast {
  /** Final y of its lower edge, which an animation may still be approaching. */
  private bottom = 0;
  /** Name of the stack that it belongs to. */
  stack = '';

  constructor(readonly node: Node) {}

  /** Final y of its upper edge. */
  get top(): number {
    return this.bottom + this.node.height;
  }

  /** Appears at the bottom of a stack, stays for a moment and fades. */
  play(
    message: PopMessage,
    { name, bottom }: { name: string; bottom: number },
    maxWidth: number,
    isShort: boolean,
    done: () => void,
  ): void {
    const { node } = this;
    this.hide();
    this.stack = name;
    this.bottom = bottom;
    node.setScale(0.7);
    node.opacity = 0;
    // A label has a size only while its node is active.
    node.active = true;
    this.fill(message, maxWidth - PLATE_PADDING);
    node.setPosition(0, bottom + node.height / 2);
    tween(node)
      .to(APPEAR_TIME, { scale: 1, opacity: 255 }, { easing: 'OutBack' })
      .delay(isShort ? SHORT_STAY_TIME : STAY_TIME)
      .to(FADE_TIME, { opacity: 0 })
      .call(done)
      .start();
  }

  /** Moves up to make room for a newer message below. */
  riseAbove({ node: { height } }: Toast): void {
    this.bottom += height + GAP;
    tween(this.node)
      .to(APPEAR_TIME, { y: this.bottom + this.node.height / 2 })
      .start();
  }

  /** Moves the message to the bottom of another stack. */
  moveTo({ name, bottom }: { name: string; bottom: number }): void {
    this.stack = name;
    this.bottom = bottom;
    this.node.y = bottom + this.node.height / 2;
  }

  hide(): void {
    stopTweens(this.node);
    this.node.active = false;
  }

  private fill({ text, icon, color }: PopMessage, maxWidth: number): void {
    const { node } = this;
    const label = node.find('toastText')?.getComponent(Label);
    const picture = node.find('toastIcon')?.getComponent(GameSprite);
    if (!label || !picture) return;
    const iconWidth = icon ? ICON_WIDTH : 0;
    picture.node.active = Boolean(icon);
    picture.source = icon ?? '';
    label.node.color = color ?? 0xffffff;
    label.maxWidth = maxWidth - iconWidth;
    label.string = i18n(text);
    // Lays out the text, whose size determines that of the plate.
    label.refresh();
    const { width, height } = label.node;
    node.setSize(width + iconWidth + PLATE_PADDING, Math.max(64, height + 26));
    label.node.x = iconWidth / 2;
    picture.node.x = -width / 2;
  }
}
