import { Node } from '#engine/scene/Node';
import { ComponentListener } from '#extension/components/ComponentListener';
import { GameSprite } from '#extension/game/GameSprite';
import { MOON } from '#rules/activities/skillRuns';

export enum MoonGameEvent {
  /** Something has reached the height of the moon. */
  Landed = 0,
  /** No throw is left to miss. */
  End = 1,
}

/** How far the moon swings, and how near a throw must come to it. */
const [SWING, NEAR] = [250, 74];
/** Of its swing, in a second; a little more with each point, up to a limit. */
const [SLOWEST, FASTER, FASTEST] = [1.7, 0.04, 3.6];
/** Seconds that a throw takes. */
const FLIGHT = 0.5;

/** The moon swings to and fro. Whoever stands below throws something up to it, and must think ahead. */
export class MoonGame extends ComponentListener<Record<MoonGameEvent, []>> {
  /** Pictures of the small things and of the large ones. */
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

  /** The moon hangs in the middle, and the first thing lies ready. */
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

  /** One thing at a time. */
  throw(): void {
    if (this.isPlaying) this.isFlying = true;
  }

  override update(dt: number): void {
    if (!this.isPlaying) return;
    const { moon, thrower, bullet, moonLight } = this.ui;
    moonLight.opacity = Math.max(0, moonLight.opacity - 500 * dt);
    // What is in the air ends within a frame: the rest of that frame is the moon's alone.
    const left = this.isFlying ? Math.min(dt, FLIGHT - this.flown) : 0;
    this.swing(left || dt);
    if (!this.isFlying) return;
    this.flown += left;
    bullet.node.y = thrower.y + ((moon.y - thrower.y) * this.flown) / FLIGHT;
    // Sums of frames are a hair off.
    if (FLIGHT - this.flown > 1e-6) return;
    this.land();
    this.swing(dt - left);
  }

  /** Before a run others stand in his place. */
  private showThrower(): void {
    this.ui.thrower.active = this.isPlaying;
    this.ui.bullet.node.active = this.isPlaying;
  }

  private swing(seconds: number): void {
    this.phase += Math.min(SLOWEST + FASTER * this.points, FASTEST) * seconds;
    this.ui.moon.x = SWING * Math.sin(this.phase);
  }

  private land(): void {
    const { moon, thrower, moonLight } = this.ui;
    if (Math.abs(moon.x - thrower.x) < NEAR) {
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
