import { TouchType } from '#engine/input/EventTouch';
import { type Tween, tween } from '#engine/motion/Tween';
import { Graphics } from '#engine/render/Graphics';
import { Node, NodeEvent } from '#engine/scene/Node';
import { EditBox } from '#engine/text/edit/EditBox';
import { NodeUtils } from '../NodeUtils';
import { StepsAside } from '../widget/StepsAside';
import { BaseView } from './BaseView';

const OPEN_TIME = 0.2;
const CLOSE_TIME = 0.1;
const MASK_COLOR = '#0e1422';
/** Seconds after opening in which taps on the mask are ignored, as the second half of a double tap. */
const MASK_GUARD_TIME = 0.3;

/** A view over a dark mask. */
export class BasePanel<D = undefined> extends BaseView<D> {
  /** Without it, the view opens without mask and animation. Set by bases that plain views and panels have in common. */
  isPanel = true;
  /** Darkness of the mask, 0 to 1. */
  darkAlpha = 0.65;
  /** Seconds in which the mask fades in. */
  maskDuration = 0.1;
  /** Whether the panel scales in and out. */
  useDefaultAnimation = true;
  /** Whether a tap beside the panel closes it. May be changed while it is open. */
  isClickMaskerToClose = true;
  /** The dark mask, which the view manager adds below the panel. */
  readonly masker = new Node('masker');
  private motion: Tween<Node> | undefined;
  private fading: Tween<Node> | undefined;
  private maskGuard: Tween<Node> | undefined;

  override setUp(root: Node): void {
    super.setUp(root);
    if (!this.isPanel) return;
    const graphics = this.masker.addComponent(Graphics);
    const draw = () => {
      const { width, height } = this.masker;
      graphics.clear();
      graphics.fillColor = MASK_COLOR;
      graphics.rect(-width / 2, -height / 2, width, height);
      graphics.fill();
    };
    this.masker.on(NodeEvent.SizeChanged, draw, this);
    NodeUtils.addWidget(this.masker, 0, 0, 0, 0);
    // A tap that only puts the keyboard away leaves the panel open: the player would lose what they have typed.
    let endsTyping = false;
    this.masker.on(TouchType.TOUCH_START, () => {
      endsTyping = EditBox.typedIn !== undefined;
    });
    this.masker.on(TouchType.TOUCH_END, () => {
      if (!endsTyping) this.onMaskerTap();
    });
    // The mask is transparent at first, so that the first opening fades in like all others.
    this.masker.opacity = 0;
    for (const node of [this.masker, root]) node.addComponent(StepsAside);
  }

  override destroy(): void {
    this.stopAnimation();
    this.masker.destroy();
    super.destroy();
  }

  override show(): void {
    super.show();
    this.masker.active = true;
  }

  override hide(): void {
    super.hide();
    this.masker.active = false;
  }

  override animateOpening(done: () => void): void {
    if (!this.isPanel) {
      super.animateOpening(done);
      return;
    }
    this.endTypingBelow();
    this.stopAnimation();
    // Even an invisible mask must take touches, which a fully transparent node doesn't.
    this.masker.opacity ||= 1;
    this.fadeMask(Math.max(this.darkAlpha * 255, 1), this.maskDuration);
    this.maskGuard = tween(this.masker).delay(MASK_GUARD_TIME).start();
    if (this.useDefaultAnimation) this.playOpenAnimation(done);
    else done();
  }

  override animateClosing(done: () => void): void {
    if (!this.isPanel) {
      done();
      return;
    }
    this.stopAnimation();
    this.fadeMask(0, CLOSE_TIME);
    if (this.useDefaultAnimation) this.playCloseAnimation(done);
    else done();
  }

  playOpenAnimation(done?: () => void): void {
    this.motion?.stop();
    const { root } = this;
    // A stronger zoom would be too restless for such large panels.
    root.setScale(0.9);
    root.opacity = 0;
    this.motion = tween(root)
      .to(OPEN_TIME, { scale: 1, opacity: 255 }, { easing: 'OutQuad' })
      .call(() => done?.())
      .start();
  }

  playCloseAnimation(done?: () => void): void {
    this.motion?.stop();
    this.motion = tween(this.root)
      .to(CLOSE_TIME, { scale: 0.85, opacity: 0 })
      .call(() => done?.())
      .start();
  }

  override stopAnimation(): void {
    this.motion?.stop();
    this.fading?.stop();
    this.motion = undefined;
    this.fading = undefined;
    this.root.setScale(1);
    this.root.opacity = 255;
  }

  private fadeMask(opacity: number, seconds: number): void {
    this.fading = tween(this.masker).to(seconds, { opacity }).start();
  }

  /** Closes the panel, if allowed. Panels also call it for taps on nodes that cover the mask. */
  protected onMaskerTap(): void {
    if (this.isClickMaskerToClose && !this.maskGuard?.isRunning) this.close();
  }
}
