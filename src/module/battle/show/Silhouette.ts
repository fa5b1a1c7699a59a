import { tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import type { GameSpine } from '#extension/game/GameSpine';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import { EntityType } from '#proxy/proto/CommonProto';
import { HeroDataLoader } from '../../hero/HeroDataLoader';

/** The bone of a warning's animation that grows and sinks with the figure; its middle is that of the figure. */
const BONE = 'head';
const SCALE = 1.07;
const HALF_HEIGHT = 235;
/** Dark, but not so dark that its shape is lost. For a moment a flash lights the face. */
const [DARK, LIT] = ['#170b13', '#5c2630'];
/** Seconds until the flashes, and how long each lasts. */
const FLASH = { delay: 0.3, time: 0.07 };

/** The dark shape of the enemy who comes, in the animation that warns of him. */
export class Silhouette {
  private readonly figure: RoleSpine;

  constructor(private readonly warning: GameSpine) {
    const node = new Node('silhouette');
    node.setPosition(0, -HALF_HEIGHT);
    node.setScale(SCALE);
    this.figure = node.addComponent(RoleSpine);
    warning.setLoadCompletedHandle(() => this.hang());
  }

  /** Takes a hero's code; 0: the warning stands for itself. */
  show(code: number): void {
    const { figure } = this;
    const { node } = figure;
    const loader = EntityDataLoader.Ins.getDataLoaderByTypeCode(EntityType.EEntityTypeHero, code);
    figure.source = loader instanceof HeroDataLoader ? loader.model : '';
    figure.play(ROLE_ACTION.DJ, true);
    figure.color = DARK;
    node.opacity = 0;
    const light = (color: string) => () => {
      figure.color = color;
    };
    tween(node)
      .to(0.2, { opacity: 255 })
      .delay(FLASH.delay)
      .call(light(LIT))
      .delay(FLASH.time)
      .call(light(DARK))
      .delay(FLASH.time)
      .call(light(LIT))
      .delay(FLASH.time)
      .call(light(DARK))
      .start();
    this.hang();
  }

  private hang(): void {
    const { figure, warning } = this;
    const bone = warning.findBone(BONE) && warning.attachUtil.generateAttachedNodes(BONE)[0];
    if (bone) bone.addChild(figure.node);
    else figure.node.removeFromParent();
  }
}
