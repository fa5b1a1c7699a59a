import { ComponentListener } from '#extension/components/ComponentListener';

/** A state of a fighter. */
export interface FsmStatus {
  readonly name: string;
  /** Handed to the listeners: the state's name, its animation, and the seconds in which the one before turns into it. */
  readonly parasm: readonly [name: string, animation: string, mix?: number];
  /** Begins anew each time it has played; any other gives way to the first state. */
  readonly loop?: boolean;
  /** False for a state that only a reset ends. */
  readonly canBreakOff?: boolean;
}

/** A way from one state to another. */
export interface FsmLink {
  /** Left out, the way leads from every state that can be broken off. */
  readonly from?: string;
  readonly to: string;
  readonly tigger: string;
}

export enum FsmType {
  InState = 1,
  OutState = 2,
}

interface FsmEvents {
  [FsmType.InState]: [name: string, animation: string, mix?: number];
  [FsmType.OutState]: [name: string, animation: string, mix?: number];
}

/** What a fighter is doing, and what it may do next. Its states and ways come with the prefab, the first one is rest. */
export class Fsm extends ComponentListener<FsmEvents> {
  static settings: readonly string[] = ['status', 'links'];

  status: readonly FsmStatus[] = [];
  links: readonly FsmLink[] = [];
  private current: FsmStatus | undefined;
  /** A listener that tells of an end while one state gives way to another must not start a third. */
  private isSwitching = false;

  get currentStatus(): string {
    return this.current?.name ?? '';
  }

  /** Follows the way of that name from the present state. Without one nothing changes. */
  tigger(name: string, _value?: unknown): void {
    const { current } = this;
    const isFree = current?.canBreakOff !== false;
    const link = this.links.find(
      ({ from, tigger }) => tigger === name && (from === undefined ? isFree : from === current?.name),
    );
    const next = link && this.status.find((status) => status.name === link.to);
    if (next) this.enter(next);
  }

  /** The state has been played once. */
  playerOneCallback(): void {
    const { current } = this;
    if (this.isSwitching || !current || current.canBreakOff === false) return;
    this.enter(current.loop ? current : this.status[0]);
  }

  /** Out of every state, so that each way is open that begins anywhere. */
  reset(): void {
    this.current = undefined;
  }

  clear(): void {
    this.reset();
  }

  private enter(next: FsmStatus): void {
    const { current } = this;
    this.isSwitching = true;
    if (current && current !== next) this.dispatchEvent(FsmType.OutState, ...current.parasm);
    this.current = next;
    this.isSwitching = false;
    this.dispatchEvent(FsmType.InState, ...next.parasm);
  }
}
