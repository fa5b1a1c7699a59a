import type { GameSpine } from '#extension/game/GameSpine';
import type { DirectionType } from '#framework/battle/effect/DirectionType';
import { EaseType } from '#runtime/EaseType';
import { EaseUtils } from '#runtime/EaseUtils';

/** Strength of a flash at its start, and the seconds in which it is gone. */
const FLASH = 2.5;
const FLASH_TIME = 0.3;
/** How far and how long somebody hops aside. */
const DODGE = 34;
const DODGE_TIME = 0.32;
const fadeOut = EaseUtils.GetEaseFun(EaseType.OutCirc);

/** What shows on a figure when a blow comes: red light, or a hop aside when it misses. */
export class HitSigns {
  private flashTime = FLASH_TIME;
  private dodgeTime = DODGE_TIME;

  constructor(
    private readonly figure: GameSpine,
    private readonly shine: (strength: number) => void,
  ) {}

  flash(): void {
    this.flashTime = 0;
    this.shine(FLASH);
  }

  dodge(): void {
    this.dodgeTime = 0;
  }

  stop(): void {
    this.flashTime = FLASH_TIME;
    this.dodgeTime = DODGE_TIME;
  }

  /** The hop follows the battle's clock; light is seen by the wall's, or nobody would see it at double speed. */
  update(dt: number, timeScale: number, direction: DirectionType): void {
    if (!timeScale) return;
    if (this.flashTime < FLASH_TIME) {
      this.flashTime = Math.min(this.flashTime + dt, FLASH_TIME);
      this.shine(FLASH * (1 - fadeOut(this.flashTime / FLASH_TIME)));
    }
    if (this.dodgeTime < DODGE_TIME) {
      this.dodgeTime = Math.min(this.dodgeTime + dt * timeScale, DODGE_TIME);
      const away = Math.sin((this.dodgeTime / DODGE_TIME) * Math.PI);
      this.figure.node.setPosition(-direction * DODGE * away, (DODGE / 3) * away);
    }
  }
}
