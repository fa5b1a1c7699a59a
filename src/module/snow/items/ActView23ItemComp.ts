import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { ContestPlace } from './ContestPlace';

/** Maximum distance of a floating airship from its resting height. */
const FLOAT_RANGE = 7;

/** An airship of the contest. */
export class ActView23ItemComp extends ContestPlace {
  private readonly flight = this.parts({ rankTag: Node, rankPill: Node, airship: Node });
  private floating: Tween<Node> | undefined;

  override onDisable(): void {
    super.onDisable();
    this.floating?.stop();
  }

  /** Whether rank and name show. They are hidden during a fast flight, when they can't be read. */
  set isMarked(isOn: boolean) {
    for (const mark of [this.flight.rankTag, this.flight.rankPill]) mark.opacity = isOn ? 255 : 0;
  }

  /** Lets the airship float. `seconds`: time from its lowest point to its highest. */
  setFloatTime(seconds: number): void {
    const { airship } = this.flight;
    this.floating?.stop();
    airship.y = 0;
    this.floating = tween(airship)
      .to(seconds, { y: FLOAT_RANGE }, { easing: 'InOutSine' })
      .to(seconds, { y: -FLOAT_RANGE }, { easing: 'InOutSine' })
      .repeatForever()
      .start();
  }
}
