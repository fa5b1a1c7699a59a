import { ComponentListener } from '#extension/components/ComponentListener';

/** A state of a fighter. */
export interface FsmStatus {
  readonly name: string;
  /** Values of the state's events: its name, its animation, and the seconds of the transition to that animation. */
  readonly parasm: readonly [name: string, animation: string, mix?: number];
  /** Whether the state repeats when its animation ends. Otherwise the first state follows. */
  readonly loop?: boolean;
  /** False for a state that only a reset ends. */
  readonly canBreakOff?: boolean;
}

/** A transition from one state to another. */
export interface FsmLink {
  /** If omitted, the transition starts from any state that can be interrupted. */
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

/** State machine of a fighter. The prefab defines states and transitions; the first state is the idle one. */
export class Fsm extends ComponentListener<FsmEvents> {
  static settings: readonly string[] = ['status', 'links'];

  status: readonly FsmStatus[] = [];
  links: readonly FsmLink[] = [];
  private current: FsmStatus | undefined;
  /** True while a state is being left, when the end of its animation must not start yet another state. */
  private isSwitching = false;

  get currentStatus(): string {
    return this.current?.name ?? '';
  }

  /** Follows the transition with this trigger from the current state, if there is one. */
  tigger(name: string, _value?: unknown): void {
    const { current } = this;
    const isFree = current?.canBreakOff !== false;
    const link = this.links.find(
      ({ from, tigger }) => tigger === name && (from === undefined ? isFree : from === current?.name),
    );
    const next = link && this.status.find((status) => status.name === link.to);
    if (next) this.enter(next);
  }

  /** Called when the animation of the state has ended. */
  playerOneCallback(): void {
    const { current } = this;
    if (this.isSwitching || !current || current.canBreakOff === false) return;
    this.enter(current.loop ? current : this.status[0]);
  }

  /** Leaves the current state, so that all transitions without `from` are possible. */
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
