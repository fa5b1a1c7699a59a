import type { Pace } from '#engine/motion/Tween';
import { BaseComponent } from '#extension/components/BaseComponent';

/** Events about the progress of a battle, emitted on the blackboard's node. */
export enum BattleStateEvents {
  /** All fighters are on the field. */
  Ready = 'battle-ready',
  /** The first round may begin. */
  Start = 'battle-start',
  /** The last round is over. */
  End = 'battle-end',
  /** A fighter joins during the battle. */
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

/** Data that the nodes of a tree share: texts by key, and the speed of the battle's clock. */
export abstract class Blackboard extends BaseComponent {
  private readonly notes = new Map<string, string>();

  /** Battle seconds per real second; 0 while the battle is paused. Tweens can follow it. */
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
