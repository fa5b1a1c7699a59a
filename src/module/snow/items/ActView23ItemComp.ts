import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { ContestPlace } from './ContestPlace';

const FLOAT = 7;

/** An airship of the contest. */
export class ActView23ItemComp extends ContestPlace {
  private readonly flight = this.parts({ rankTag: Node, rankPill: Node, airship: Node });
  private floating: Tween<Node> | undefined;

  override onDisable(): void {
    super.onDisable();
    this.floating?.stop();
  }

  /** Places and names can't be read in a fast flight. */
  set isMarked(isOn: boolean) {
    for (const mark of [this.flight.rankTag, this.flight.rankPill]) mark.opacity = isOn ? 255 : 0;
  }

  /** Seconds from its lowest point to its highest. */
  setFloatTime(seconds: number): void {
    const { airship } = this.flight;
    this.floating?.stop();
    airship.y = 0;
    this.floating = tween(airship)
      .to(seconds, { y: FLOAT }, { easing: 'InOutSine' })
      .to(seconds, { y: -FLOAT }, { easing: 'InOutSine' })
      .repeatForever()
      .start();
  }
}
