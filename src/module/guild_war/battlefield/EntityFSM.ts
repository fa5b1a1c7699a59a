import type { GuildWarBattleStatus } from '../types/GuildWarType';

/** What an entity does in one state of the fight. */
export abstract class EntityState<E> {
  /** The state's animation has ended. */
  isComplete = false;
  protected entity: E | undefined;

  enter(entity: E): void {
    this.entity = entity;
    this.isComplete = false;
    this.play(entity);
  }

  exit(): void {}

  dispose(): void {
    this.exit();
    this.entity = undefined;
    this.isComplete = false;
  }

  abstract getStateEnum(): GuildWarBattleStatus;
  protected abstract play(entity: E): void;
}

/** Maps each status of a fight to a state; several may share one. */
export class EntityFSM<E> {
  private current: EntityState<E> | undefined;

  constructor(private readonly states: Readonly<Record<GuildWarBattleStatus, EntityState<E>>>) {}

  setState(status: GuildWarBattleStatus, entity: E): void {
    this.current?.exit();
    this.current = this.states[status];
    this.current.enter(entity);
  }

  dispose(): void {
    this.current = undefined;
    for (const state of new Set(Object.values(this.states))) state.dispose();
  }
}
