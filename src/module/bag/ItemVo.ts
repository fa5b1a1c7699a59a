/** An item in the server's messages. */
export interface ItemEntry {
  readonly code?: number;
  readonly num?: number;
  readonly expiredDt?: number;
}

/** Items of one code that expire together. */
export class ItemVo {
  readonly code: number;
  num: number;
  /** Server time in seconds; 0: never. */
  readonly expiredDt: number;
  /** Code and expiry time, which together are unique. */
  readonly uuid: string;

  constructor({ code = 0, num = 0, expiredDt = 0 }: ItemEntry) {
    this.code = code;
    this.num = num;
    this.expiredDt = expiredDt;
    this.uuid = `${code}_${expiredDt}`;
  }

  fixNumber(amount: number): void {
    this.num += amount;
  }
}
