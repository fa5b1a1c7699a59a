/** Lists of things that follow one another. */
export enum OrderCommendType {
  /** What shows once rewards were taken. */
  OnRewardGet = 1,
}

/** What comes first after a reward. */
export enum OnRewardGetOrderType {
  LevelUp = 1,
  GashaResult = 2,
  TriggerGifts = 3,
}

/** Something that may want to show when its turn comes. */
export interface OrderCommand {
  order: number;
  /** Whether it has something to show. */
  judgeFunc: (params?: unknown) => boolean;
  judgeFuncThisObj?: unknown;
  commendFunc: (params?: unknown) => void;
  commendFuncThisObj?: unknown;
}

export interface OrderCallOptions {
  /** Only a command of just this order may run, none after it. */
  blockBubble?: boolean;
  judgeFuncParams?: unknown;
  commendFuncParams?: unknown;
}

/** Runs one of its commands, and the next only when it is told that the first is over. */
export class OrderCommands {
  block = false;
  /** A command has run. */
  private dirty = false;
  private list: OrderCommand[] = [];

  add(command: OrderCommand): void {
    if (this.list.some((other) => isSame(other, command))) return;
    this.list = [...this.list, command].sort((a, b) => a.order - b.order);
  }

  remove(command: OrderCommand): boolean {
    const left = this.list.filter((other) => !isSame(other, command));
    const isRemoved = left.length < this.list.length;
    this.list = left;
    return isRemoved;
  }

  call(from: number, options: OrderCallOptions, isOver: boolean): void {
    if (isOver) this.dirty = false;
    if (this.dirty) return;
    const next = this.list.find(({ order, judgeFunc, judgeFuncThisObj }) => {
      const mayRun = options.blockBubble ? order === from : order >= from;
      return mayRun && judgeFunc.call(judgeFuncThisObj, options.judgeFuncParams);
    });
    if (!next) return;
    // The command may ask for the next one itself.
    this.dirty = true;
    next.commendFunc.call(next.commendFuncThisObj, options.commendFuncParams);
  }
}

function isSame(a: OrderCommand, b: OrderCommand): boolean {
  return (
    a.order === b.order &&
    a.judgeFunc === b.judgeFunc &&
    a.judgeFuncThisObj === b.judgeFuncThisObj &&
    a.commendFunc === b.commendFunc &&
    a.commendFuncThisObj === b.commendFuncThisObj
  );
}
