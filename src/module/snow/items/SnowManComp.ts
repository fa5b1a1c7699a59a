import { pop } from '#component/ui/board/motions';
import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { i18n } from '#runtime/i18n';
import { snowmanPicture } from '../snowmanPicture';

/** A place in the snow, and who stands on it. */
export interface SnowCell {
  /** From 0. */
  readonly index: number;
  /** 0: nobody. */
  readonly level: number;
  readonly lastTime: number;
}

const LIFTED = 1.14;
const WIGGLE = 6;
const BOB = 4;

/** A snowman. */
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
    this.isWanted = false;
    this.isLifted = false;
    this.floating?.stop();
    this.ui.lb_float.node.active = false;
  }

  /** Under the finger. */
  set isLifted(isOn: boolean) {
    this.node.zIndex = isOn ? 1 : 0;
    this.ui.man.scale = isOn ? LIFTED : 1;
  }

  /** Calls whoever carries one like him. */
  set isWanted(isOn: boolean) {
    const { man } = this.ui;
    this.wiggling?.stop();
    man.angle = 0;
    if (!isOn) return;
    this.wiggling = tween(man)
      .to(0.12, { angle: WIGGLE })
      .to(0.24, { angle: -WIGGLE })
      .to(0.12, { angle: 0 })
      .repeatForever()
      .start();
  }

  /** He has just come into being. */
  arrive(): void {
    pop(this.ui.man).start();
  }

  /** "+4积分" rises from him. */
  showPoints(points: number): void {
    if (points <= 0) return;
    const { node } = this.ui.lb_float;
    const y = 0;
    this.ui.lb_float.string = i18n('+${0}积分', points);
    this.floating = tween(node)
      .set({ active: true, scale: 0.4, opacity: 0, y })
      .to(0.5, { scale: 1, opacity: 255 })
      .to(0.3, { y: y - BOB })
      .to(0.3, { y: y + BOB })
      .to(0.3, { y: y - BOB })
      .to(0.3, { y: y + BOB, opacity: 0 })
      .set({ active: false })
      .start();
  }
}
