import type { Node } from '#engine/scene/Node';

/** What can fade away with its battle's clock. */
interface Fading {
  /** In half a second, or in another time. */
  playDieAnimation(seconds?: number): void;
  stopDieTween(): void;
}

/** What a way to die does with whoever dies. */
export interface DyingFighter extends Fading {
  readonly node: Node;
  tigger(trigger: string, timeScale?: number): void;
  getUIInfo(): Fading | undefined;
}
