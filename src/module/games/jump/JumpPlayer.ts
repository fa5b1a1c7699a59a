import { stopTweens, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';

/** Where the hero has landed on a block. */
export enum LandingKind {
  Ordinary = 1,
  Centre = 2,
}

const colors = { [LandingKind.Ordinary]: '#ffffff', [LandingKind.Centre]: '#ffe14d' };

/** The jumping hero. The node's position is that of the feet. */
export class JumpPlayer extends BaseComponent {
  /** Whether presses are taken; false while the hero appears or jumps. */
  canTouch = true;
  private readonly ui = this.parts({ rotateNode: Node, damageNode: Node, damage: Label, heroFigure: Node });
  private damageY = 0;

  /** The node that turns in a somersault. */
  get rotateNode(): Node {
    return this.ui.rotateNode;
  }

  /** Shows the points of the last landing. */
  get damageNode(): Node {
    return this.ui.damageNode;
  }

  override onLoad(): void {
    super.onLoad();
    this.damageY = this.damageNode.y;
    this.damageNode.opacity = 0;
  }

  stopAllAction(): void {
    stopTweens(this.node);
    stopTweens(this.ui.heroFigure);
    stopTweens(this.damageNode);
    this.ui.heroFigure.setScale(1);
    this.damageNode.opacity = 0;
  }

  /** Plays a hop of joy after a landing in the centre. */
  playSpine(): void {
    const { heroFigure } = this.ui;
    stopTweens(heroFigure);
    tween(heroFigure)
      .to(0.08, { scaleX: 1.2, scaleY: 0.8 })
      .to(0.12, { scaleX: 0.9, scaleY: 1.2 })
      .to(0.1, { scaleX: 1, scaleY: 1 })
      .start();
  }

  showDamage(points: number, kind: LandingKind): void {
    const { damageNode: node } = this;
    this.ui.damage.string = `+${points}`;
    this.ui.damage.node.color = colors[kind];
    stopTweens(node);
    node.y = this.damageY;
    node.opacity = 255;
    tween(node).by(0.5, { y: 60 }, { easing: 'OutQuad' }).to(0.2, { opacity: 0 }).start();
  }
}
