/** Access to one kind of experience in the store that keeps it. */
export interface ExpKeeper {
  /** Current amount. */
  owned(): number;
  /** Adds an amount, which may be negative. */
  add(amount: number): void;
}

/** Keepers by `Experience`. Each store adds its own: `expKinds[Experience.EExpTypeGuild] = { … };` */
export const expKinds: Partial<Record<number, ExpKeeper>> = {};
