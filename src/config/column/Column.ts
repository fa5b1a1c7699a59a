/** How a cell stands in the file. */
export enum CellKind {
  /** 4 bytes. */
  Int = 0,
  /** 8 bytes, for whole numbers that outgrow an int. */
  Long = 1,
  /** 8 bytes, a real number. */
  Number = 2,
  /** Two real numbers. */
  Vector = 3,
  /** A count, then so many elements. */
  List = 4,
  /** A count, then an entity type, a code and an amount each. */
  Rewards = 5,
  /** From here on the file holds a text. */
  String = 6,
  /** JSON that is read by whoever uses it. */
  JsonText = 7,
  /** Shown in the player's language. */
  Localised = 8,
  /** JSON that is read with the row. */
  Json = 9,
}

/** A column of a data table. `Value` is what a row holds, `Written` what the writer takes for it. */
export interface Column<Value = unknown, Written = Value> {
  readonly kind: CellKind;
  /** What reading a cell costs, an int being 1. */
  readonly weight: number;
  /** The elements of a list. */
  readonly element?: Column;
  readonly holds?: Value;
  readonly takes?: Written;
}

/** The columns of a table, in the order of the file. */
export type Columns = Readonly<Record<string, Column>>;

type ValueOf<C> = C extends Column<infer Value, infer _> ? Value : never;
type WrittenOf<C> = C extends Column<infer _, infer Written> ? Written : never;

export type RowOf<C extends Columns> = { readonly [N in keyof C]: ValueOf<C[N]> };
export type WrittenRow<C extends Columns> = { readonly [N in keyof C]: WrittenOf<C[N]> };

/** A table whose cells are all texts is keyed by a text, any other by a number. */
export type KeyOf<C extends Columns> = ValueOf<C[keyof C]> extends string ? string : number;
