/** How the file stores a cell. */
export enum CellKind {
  /** 4 bytes. */
  Int = 0,
  /** 8 bytes, for whole numbers that outgrow an int. */
  Long = 1,
  /** 8 bytes, a real number. */
  Number = 2,
  /** Two real numbers. */
  Vector = 3,
  /** A count, then the elements. */
  List = 4,
  /** A count, then the entity type, code and amount of each reward. */
  Rewards = 5,
  /** This kind and those after it are stored as texts. */
  String = 6,
  /** JSON that stays a text in the row; its users parse it. */
  JsonText = 7,
  /** Shown in the player's language. */
  Localised = 8,
  /** JSON that is parsed when the row is read. */
  Json = 9,
}

/** A column of a data table. `Value` is what a row holds, `Written` what the writer takes for it. */
export interface Column<Value = unknown, Written = Value> {
  readonly kind: CellKind;
  /** Cost of reading a cell, relative to an int. */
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
