import { Node } from '#engine/scene/Node';
import { ComponentListener } from '#extension/components/ComponentListener';
import { GameSprite } from '#extension/game/GameSprite';
import { MOON } from '#rules/activities/skillRuns';

export enum MoonGameEvent {
  /** A throw has reached the height of the moon, whether or not it hits. */
  Landed = 0,
  /** The last life is lost. */
  End = 1,
}

/** Maximum distance of the moon from the centre. */
const SWING_WIDTH = 250;
/** Distance from the moon's centre within which a throw hits. */
const HIT_DISTANCE = 74;
/** Speed of the swing in radians a second. It rises with each point, up to a maximum. */
const [START_SPEED, SPEED_PER_POINT, MAX_SPEED] = [1.7, 0.04, 3.6];
/** Seconds that a throw takes to reach the moon's height. */
const FLIGHT_TIME = 0.5;

/** A game in which the player throws things up at a swinging moon. */
export class MoonGame extends ComponentListener<Record<MoonGameEvent, []>> {
  /** Pictures of small and large throws. */
  bullets: readonly [small: string, large: string] = ['', ''];
  private readonly ui = this.parts({ moon: Node, thrower: Node, bullet: GameSprite, moonLight: Node });
  private phase = 0;
  private flown = 0;
  private isFlying = false;
  private isPlaying = false;
  private throws = 0;
  points = 0;
  lives: number = MOON.lives;

  private get isLarge(): boolean {
    return this.throws % MOON.large === MOON.large - 1;
  }

  /** Shows the game before its start. */
  reset(): void {
    Object.assign(this, { phase: 0, points: 0, throws: 0, lives: MOON.lives, isPlaying: false });
    this.ui.moon.x = 0;
    this.reload();
    this.showThrower();
  }

  begin(): void {
    this.isPlaying = true;
    this.showThrower();
  }

  /** Throws, unless a throw is in the air already. */
  throw(): void {
    if (this.isPlaying) this.isFlying = true;
  }

  override update(dt: number): void {
    if (!this.isPlaying) return;
    const { moon, thrower, bullet, moonLight } = this.ui;
    moonLight.opacity = Math.max(0, moonLight.opacity - 500 * dt);
    // A throw may end within this frame. The moon is moved up to that moment, and then for the rest of the frame.
    const flightPart = this.isFlying ? Math.min(dt, FLIGHT_TIME - this.flown) : 0;
    this.swing(flightPart || dt);
    if (!this.isFlying) return;
    this.flown += flightPart;
    bullet.node.y = thrower.y + ((moon.y - thrower.y) * this.flown) / FLIGHT_TIME;
    // The tolerance covers rounding errors of the added frame times.
    if (FLIGHT_TIME - this.flown > 1e-6) return;
    this.land();
    this.swing(dt - flightPart);
  }

  /** The thrower only shows during a run. Before that, the introduction takes its place. */
  private showThrower(): void {
    this.ui.thrower.active = this.isPlaying;
    this.ui.bullet.node.active = this.isPlaying;
  }

  private swing(seconds: number): void {
    this.phase += Math.min(START_SPEED + SPEED_PER_POINT * this.points, MAX_SPEED) * seconds;
    this.ui.moon.x = SWING_WIDTH * Math.sin(this.phase);
  }

  private land(): void {
    const { moon, thrower, moonLight } = this.ui;
    if (Math.abs(moon.x - thrower.x) < HIT_DISTANCE) {
      this.points += this.isLarge ? MOON.largePoints : 1;
      moonLight.opacity = 255;
    } else this.lives--;
    this.throws++;
    this.reload();
    this.dispatchEvent(MoonGameEvent.Landed);
    if (this.lives > 0) return;
    this.isPlaying = false;
    this.dispatchEvent(MoonGameEvent.End);
  }

  private reload(): void {
    const { bullet, thrower } = this.ui;
    this.isFlying = false;
    this.flown = 0;
    bullet.source = this.bullets[Number(this.isLarge)];
    bullet.node.setPosition(thrower.x, thrower.y);
    bullet.node.scale = this.isLarge ? 1.4 : 1;
  }
}
