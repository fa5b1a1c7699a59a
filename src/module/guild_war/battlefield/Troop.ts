import { stopTweens, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { MODEL_QUALITY } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import type { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import type { Team } from './EntityVos';
import { spinAt } from './soldierPlaces';

/** On the field. */
export const TROOP_SCALE = 0.18;
/** Where they stand around their leader, in the model's own measure: he is 440 high. */
const FOLLOWERS = [
  [-225, 40],
  [225, 40],
  [-165, -80],
  [165, -80],
] as const;
const FOLLOWER = 0.6;
/** Seconds from one to the next: they hop, they don't drill. */
const LATER = 0.11;
const GROUND = { size: [690, 280], colors: ['#7cc9ff', '#ff8d7c'], opacity: 150 } as const;
/** So many times as far from each other they are at the end of a flight. */
const SPREAD = 2.6;
/** From this share of a flight on they fade: a wide window shows where they land. */
const FADING = 0.75;

/** A soldier and those who follow him, on a ground of their colour. */
export class Troop {
  private readonly ground = new Node('ground');
  private readonly models: readonly RoleSpine[];

  constructor(
    readonly node: Node,
    modelRes: string,
    team: Team,
  ) {
    node.addChild(this.ground);
    this.ground.setSize(...GROUND.size);
    this.ground.color = GROUND.colors[team];
    this.ground.opacity = GROUND.opacity;
    this.ground.addComponent(GameSprite).source = 'thing/war_ground';
    const join = (name: string, scale: number) => {
      const place = new Node(name);
      place.setScale(scale);
      node.addChild(place);
      const model = place.addComponent(RoleSpine);
      model.qualityLevel = MODEL_QUALITY.LOW;
      model.source = modelRes;
      return model;
    };
    this.models = [join('leader', 1), ...FOLLOWERS.map((_, i) => join(`follower${i + 1}`, FOLLOWER))];
    this.gather();
  }

  /** All of them in a loop, one after another. */
  play(action: ROLE_ACTION): void {
    for (const [i, model] of this.models.entries()) {
      stopTweens(model.node);
      if (!i) model.play(action, true, true);
      else
        tween(model.node)
          .delay(i * LATER)
          .call(() => model.play(action, true, true))
          .start();
    }
  }

  /** On his feet, with the others around him. */
  gather(): void {
    this.node.angle = 0;
    this.node.opacity = 255;
    this.ground.active = true;
    this.arrange(1);
  }

  /** Blown apart and spinning, at that share of a flight. */
  scatter(progress: number): void {
    this.node.angle = spinAt(progress);
    this.node.opacity = 255 * Math.min(1, (1 - progress) / (1 - FADING));
    this.ground.active = false;
    this.arrange(1 + (SPREAD - 1) * progress);
  }

  private arrange(distance: number): void {
    for (const [i, [x, y]] of FOLLOWERS.entries()) {
      this.models[i + 1].node.setPosition(x * distance, y * distance);
    }
  }
}
