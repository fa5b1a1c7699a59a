/** Occasions on which commands run one after another. */
export enum OrderCommendType {
  /** The reward screen has closed. */
  OnRewardGet = 1,
}

/** Order in which the commands run after the reward screen has closed. */
export enum OnRewardGetOrderType {
  LevelUp = 1,
  GashaResult = 2,
  TriggerGifts = 3,
}

/** A step in a sequence, such as opening a screen. */
export interface OrderCommand {
  order: number;
  /** Whether there is something to show; otherwise the command is skipped. */
  judgeFunc: (params?: unknown) => boolean;
  judgeFuncThisObj?: unknown;
  commendFunc: (params?: unknown) => void;
  commendFuncThisObj?: unknown;
}

export interface OrderCallOptions {
  /** Runs only a command of exactly this order, no later one. */
  blockBubble?: boolean;
  judgeFuncParams?: unknown;
  commendFuncParams?: unknown;
}

/** Runs commands in their order, each only after the end of the previous one was reported. */
export class OrderCommands {
  block = false;
  /** Whether a command has run and its end hasn't been reported. */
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
    // Set before the call, as the command itself may report its end.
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
