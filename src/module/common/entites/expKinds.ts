/** Experience of one kind, as the store keeps it that it belongs to. */
export interface ExpKeeper {
  /** What there is of it now. */
  owned(): number;
  /** More of it, or less. */
  add(amount: number): void;
}

/** By `Experience`. Each store adds its own: `expKinds[Experience.EExpTypeGuild] = { … };` */
export const expKinds: Partial<Record<number, ExpKeeper>> = {};
