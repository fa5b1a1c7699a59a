import { tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import type { GameSpine } from '#extension/game/GameSpine';
import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import { loaderOf } from '#module/hero/loaderOf';

/** Bone in the warning's animation that moves the figure. The figure's middle lies on it. */
const BONE = 'head';
const SCALE = 1.07;
const HALF_HEIGHT = 235;
/** Colours of the figure: normally, and during a flash. */
const [DARK, LIT] = ['#170b13', '#5c2630'];
/** Seconds until the first flash, and seconds per flash. */
const FLASH = { delay: 0.3, time: 0.07 };

/** Dark shape of the coming enemy, within the animation that warns of it. */
export class Silhouette {
  private readonly figure: RoleSpine;

  constructor(private readonly warning: GameSpine) {
    const node = new Node('silhouette');
    node.setPosition(0, -HALF_HEIGHT);
    node.setScale(SCALE);
    this.figure = node.addComponent(RoleSpine);
    warning.setLoadCompletedHandle(() => this.attach());
  }

  /** Shows the hero with this code; with 0 there is only the warning. */
  show(code: number): void {
    const { figure } = this;
    const { node } = figure;
    figure.source = loaderOf({ code })?.model ?? '';
    figure.play(ROLE_ACTION.DJ, true);
    figure.color = DARK;
    node.opacity = 0;
    const setColor = (color: string) => () => {
      figure.color = color;
    };
    tween(node)
      .to(0.2, { opacity: 255 })
      .delay(FLASH.delay)
      .call(setColor(LIT))
      .delay(FLASH.time)
      .call(setColor(DARK))
      .delay(FLASH.time)
      .call(setColor(LIT))
      .delay(FLASH.time)
      .call(setColor(DARK))
      .start();
    this.attach();
  }

  private attach(): void {
    const { figure, warning } = this;
    const bone = warning.findBone(BONE) && warning.attachUtil.generateAttachedNodes(BONE)[0];
    if (bone) bone.addChild(figure.node);
    else figure.node.removeFromParent();
  }
}
