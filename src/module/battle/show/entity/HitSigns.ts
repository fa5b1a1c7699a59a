import type { GameSpine } from '#extension/game/GameSpine';
import type { DirectionType } from '#framework/battle/effect/DirectionType';
import { EaseType } from '#runtime/EaseType';
import { EaseUtils } from '#runtime/EaseUtils';

/** Strength of a flash at its start, and seconds until it has faded. */
const FLASH_STRENGTH = 2.5;
const FLASH_TIME = 0.3;
/** Distance and seconds of a hop aside. */
const DODGE_DISTANCE = 34;
const DODGE_TIME = 0.32;
const fadeOut = EaseUtils.GetEaseFun(EaseType.OutCirc);

/** Signs of a hit on a figure: a red flash, or a hop aside if it misses. */
export class HitSigns {
  private flashTime = FLASH_TIME;
  private dodgeTime = DODGE_TIME;

  constructor(
    private readonly figure: GameSpine,
    private readonly shine: (strength: number) => void,
  ) {}

  flash(): void {
    this.flashTime = 0;
    this.shine(FLASH_STRENGTH);
  }

  dodge(): void {
    this.dodgeTime = 0;
  }

  stop(): void {
    this.flashTime = FLASH_TIME;
    this.dodgeTime = DODGE_TIME;
  }

  /** The hop runs at the battle's speed. The flash runs in real time, as it would be too short at double speed. */
  update(dt: number, timeScale: number, direction: DirectionType): void {
    if (!timeScale) return;
    if (this.flashTime < FLASH_TIME) {
      this.flashTime = Math.min(this.flashTime + dt, FLASH_TIME);
      this.shine(FLASH_STRENGTH * (1 - fadeOut(this.flashTime / FLASH_TIME)));
    }
    if (this.dodgeTime < DODGE_TIME) {
      this.dodgeTime = Math.min(this.dodgeTime + dt * timeScale, DODGE_TIME);
      const away = Math.sin((this.dodgeTime / DODGE_TIME) * Math.PI);
      this.figure.node.setPosition(-direction * DODGE_DISTANCE * away, (DODGE_DISTANCE / 3) * away);
    }
  }
}
