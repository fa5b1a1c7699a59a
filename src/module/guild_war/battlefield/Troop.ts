import { stopTweens, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { MODEL_QUALITY } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import type { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import type { Team } from './EntityVos';
import { spinAt } from './soldierPlaces';

/** Scale of a troop on the field. */
export const TROOP_SCALE = 0.18;
/** Offsets of the followers from their leader, in the units of the leader's model, which is 440 high. */
const FOLLOWERS = [
  [-225, 40],
  [225, 40],
  [-165, -80],
  [165, -80],
] as const;
const FOLLOWER_SCALE = 0.6;
/** Seconds from one model's start to the next, so that they don't move in step. */
const START_INTERVAL = 0.11;
const GROUND = { size: [690, 280], colors: ['#7cc9ff', '#ff8d7c'], opacity: 150 } as const;
/** Factor by which the distances in a troop have grown at the end of a flight. */
const SPREAD = 2.6;
/** Share of a flight after which the troop fades, as a wide window shows the place where it lands. */
const FADE_START = 0.75;

/** A soldier with followers, on a patch of ground in their side's colour. */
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
    const addModel = (name: string, scale: number) => {
      const place = new Node(name);
      place.setScale(scale);
      node.addChild(place);
      const model = place.addComponent(RoleSpine);
      model.qualityLevel = MODEL_QUALITY.LOW;
      model.source = modelRes;
      return model;
    };
    this.models = [
      addModel('leader', 1),
      ...FOLLOWERS.map((_, i) => addModel(`follower${i + 1}`, FOLLOWER_SCALE)),
    ];
    this.gather();
  }

  /** Loops an action for all models, which start one after another. */
  play(action: ROLE_ACTION): void {
    for (const [i, model] of this.models.entries()) {
      stopTweens(model.node);
      if (!i) model.play(action, true, true);
      else
        tween(model.node)
          .delay(i * START_INTERVAL)
          .call(() => model.play(action, true, true))
          .start();
    }
  }

  /** Puts the leader upright, with the followers around. */
  gather(): void {
    this.node.angle = 0;
    this.node.opacity = 255;
    this.ground.active = true;
    this.arrange(1);
  }

  /** Shows the troop blown apart and spinning. `progress`: share of the flight, from 0 to 1. */
  scatter(progress: number): void {
    this.node.angle = spinAt(progress);
    this.node.opacity = 255 * Math.min(1, (1 - progress) / (1 - FADE_START));
    this.ground.active = false;
    this.arrange(1 + (SPREAD - 1) * progress);
  }

  private arrange(distance: number): void {
    for (const [i, [x, y]] of FOLLOWERS.entries()) {
      this.models[i + 1].node.setPosition(x * distance, y * distance);
    }
  }
}
