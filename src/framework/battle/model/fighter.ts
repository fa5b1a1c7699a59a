import type { Node } from '#engine/scene/Node';

/** Something that can fade out at the battle's speed. */
interface Fading {
  /** Fades out, by default in half a second. */
  playDieAnimation(seconds?: number): void;
  stopDieTween(): void;
}

/** What a death animation needs of its fighter. */
export interface DyingFighter extends Fading {
  readonly node: Node;
  tigger(trigger: string, timeScale?: number): void;
  getUIInfo(): Fading | undefined;
}
