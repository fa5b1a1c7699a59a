import { stopTweens, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';

const SLIDE = 0.5;

export interface DrawerPlan {
  /** Which way it slides. */
  readonly axis: 'x' | 'y';
  readonly open: number;
  readonly folded: number;
  /** The arrow's turn in degrees. */
  readonly openAngle: number;
  readonly foldedAngle: number;
}

/** A panel that slides out of the way, and leaves an arrow that brings it back. */
export class Drawer {
  private isSliding = false;

  constructor(
    private readonly panel: Node,
    /** It is gone while the panel is folded. */
    private readonly content: Node,
    private readonly arrow: Node,
    private readonly plan: DrawerPlan,
  ) {}

  /** Puts it at its place at once, wherever it was going. */
  reset(isOpen: boolean): void {
    stopTweens(this.panel);
    this.isSliding = false;
    this.panel[this.plan.axis] = isOpen ? this.plan.open : this.plan.folded;
    this.settle(isOpen);
  }

  /** A tap while it slides changes nothing. */
  toggle(): void {
    if (this.isSliding) return;
    this.isSliding = true;
    const { axis, open, folded } = this.plan;
    const opens = this.panel[axis] !== open;
    if (opens) this.show(true);
    tween(this.panel)
      .to(SLIDE, axis === 'x' ? { x: opens ? open : folded } : { y: opens ? open : folded }, {
        easing: 'OutCubic',
      })
      .call(() => {
        this.isSliding = false;
        this.settle(opens);
      })
      .start();
  }

  private settle(isOpen: boolean): void {
    this.show(isOpen);
    this.arrow.angle = isOpen ? this.plan.openAngle : this.plan.foldedAngle;
  }

  /** What can't be seen takes no touches either. */
  private show(isOn: boolean): void {
    this.content.opacity = isOn ? 255 : 0;
  }
}
