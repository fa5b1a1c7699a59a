/** The label of a field. */
export enum PFType {
  Null = 0,
  Optional = 1,
  Repeated = 2,
  Map = 3,
}

/** How a value is encoded. */
export enum PWType {
  /** As a varint. */
  Base = 0,
  /** Depending on label and type: texts, records, map entries and packed numbers begin with their length. */
  Auto = 1,
}

/** The type of a value. Those before `string` are varints. */
export enum PBType {
  int32 = 1,
  uint32 = 2,
  int64 = 3,
  uint64 = 4,
  bool = 5,
  string = 6,
  object = 7,
}
