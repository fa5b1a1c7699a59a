/** Experience of one kind, as the store keeps it that it belongs to. */
export interface ExpKeeper {
  /** What there is of it now. */
  owned(): number;
  /** More of it, or less. */
  add(amount: number): void;
}

/** By `EExpType_Exp_Enum`. Each store adds its own: `expKinds[EExpType_Exp_Enum.EExpTypeGuild] = { … };` */
export const expKinds: Partial<Record<number, ExpKeeper>> = {};
