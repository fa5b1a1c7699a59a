import { pop } from '#component/effect/motions';
import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { i18n } from '#runtime/i18n';
import { snowmanPicture } from '../snowmanPicture';

/** A place of the snow field. */
export interface SnowCell {
  /** Number of the place, from 0. */
  readonly index: number;
  /** Level of the snowman on it; 0: the place is empty. */
  readonly level: number;
  readonly lastTime: number;
}

const LIFTED_SCALE = 1.14;
const WIGGLE_ANGLE = 6;
const BOB_HEIGHT = 4;

export class SnowManComp extends BaseItemRender<SnowCell> {
  private readonly ui = this.parts({
    man: Node,
    manPicture: GameSprite,
    levelPill: Node,
    manLevel: Label,
    lb_float: Label,
  });
  private wiggling: Tween<Node> | undefined;
  private floating: Tween<Node> | undefined;

  override dataChanged(): void {
    const { ui } = this;
    const { level } = this.data;
    ui.man.active = level > 0;
    ui.manPicture.source = level ? snowmanPicture(level) : '';
    ui.manLevel.string = String(level);
  }

  override onDisable(): void {
    super.onDisable();
    this.isPartner = false;
    this.isLifted = false;
    this.floating?.stop();
    this.ui.lb_float.node.active = false;
  }

  /** Whether the player is dragging this snowman. */
  set isLifted(isOn: boolean) {
    this.node.zIndex = isOn ? 1 : 0;
    this.ui.man.scale = isOn ? LIFTED_SCALE : 1;
  }

  /** Whether the dragged snowman can merge with this one, which wiggles then. */
  set isPartner(isOn: boolean) {
    const { man } = this.ui;
    this.wiggling?.stop();
    man.angle = 0;
    if (!isOn) return;
    this.wiggling = tween(man)
      .to(0.12, { angle: WIGGLE_ANGLE })
      .to(0.24, { angle: -WIGGLE_ANGLE })
      .to(0.12, { angle: 0 })
      .repeatForever()
      .start();
  }

  /** Plays the animation of a new snowman. */
  arrive(): void {
    pop(this.ui.man).start();
  }

  /** Shows a text such as "+4积分" above the snowman for a moment. */
  showPoints(points: number): void {
    if (points <= 0) return;
    const { node } = this.ui.lb_float;
    const y = 0;
    this.ui.lb_float.string = i18n('+${0}积分', points);
    this.floating = tween(node)
      .set({ active: true, scale: 0.4, opacity: 0, y })
      .to(0.5, { scale: 1, opacity: 255 })
      .to(0.3, { y: y - BOB_HEIGHT })
      .to(0.3, { y: y + BOB_HEIGHT })
      .to(0.3, { y: y - BOB_HEIGHT })
      .to(0.3, { y: y + BOB_HEIGHT, opacity: 0 })
      .set({ active: false })
      .start();
  }
}
