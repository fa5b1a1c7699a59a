import type { Pace } from '#engine/motion/Tween';
import { BaseComponent } from '#extension/components/BaseComponent';

/** How far the battle on a blackboard has come; emitted on its node. */
export enum BattleStateEvents {
  /** Everybody is there. */
  Ready = 'battle-ready',
  /** The first round may begin. */
  Start = 'battle-start',
  /** The last round is over. */
  End = 'battle-end',
  /** Somebody joins in the middle of it. */
  Called = 'battle-called',
}

declare module '#engine/scene/NodeEvents' {
  interface NodeEventMap {
    [BattleStateEvents.Ready]: [];
    [BattleStateEvents.Start]: [];
    [BattleStateEvents.End]: [];
    [BattleStateEvents.Called]: [entityId: number];
  }
}

/** What the nodes of a tree share: short notes, and the speed of their clock. */
export abstract class Blackboard extends BaseComponent {
  private readonly notes = new Map<string, string>();

  /** The battle's clock: its seconds in one of the wall's, 0 while it is paused. Tweens can follow it. */
  abstract readonly pace: Pace;

  readStringData(key: string): string {
    return this.notes.get(key) ?? '';
  }

  writeStringData(key: string, text: string): void {
    this.notes.set(key, text);
  }

  clearStringData(): void {
    this.notes.clear();
  }
}
