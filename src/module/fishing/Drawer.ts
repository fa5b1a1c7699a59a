import { stopTweens, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';

const SLIDE_TIME = 0.5;

export interface DrawerPlan {
  readonly axis: 'x' | 'y';
  /** Positions on that axis. */
  readonly open: number;
  readonly folded: number;
  /** Angles of the arrow, in degrees. */
  readonly openAngle: number;
  readonly foldedAngle: number;
}

/** A panel that folds away to the screen's edge, where an arrow stays to open it again. */
export class Drawer {
  private isSliding = false;

  constructor(
    private readonly panel: Node,
    /** Hidden while the panel is folded. */
    private readonly content: Node,
    private readonly arrow: Node,
    private readonly plan: DrawerPlan,
  ) {}

  /** Opens or folds the panel without animation. */
  reset(isOpen: boolean): void {
    stopTweens(this.panel);
    this.isSliding = false;
    this.panel[this.plan.axis] = isOpen ? this.plan.open : this.plan.folded;
    this.settle(isOpen);
  }

  /** Does nothing while the panel slides. */
  toggle(): void {
    if (this.isSliding) return;
    this.isSliding = true;
    const { axis, open, folded } = this.plan;
    const opens = this.panel[axis] !== open;
    if (opens) this.showContent(true);
    tween(this.panel)
      .to(SLIDE_TIME, axis === 'x' ? { x: opens ? open : folded } : { y: opens ? open : folded }, {
        easing: 'OutCubic',
      })
      .call(() => {
        this.isSliding = false;
        this.settle(opens);
      })
      .start();
  }

  private settle(isOpen: boolean): void {
    this.showContent(isOpen);
    this.arrow.angle = isOpen ? this.plan.openAngle : this.plan.foldedAngle;
  }

  /** Uses the opacity, as transparent nodes take no touches. */
  private showContent(isOn: boolean): void {
    this.content.opacity = isOn ? 255 : 0;
  }
}
