import { type Ending, RequestGate } from '#extension/socket/RequestGate';
import type { RequestFailure } from '#extension/socket/RequestWaiter';
import type { ViewRef } from '#framework/view/viewRef';
import type { EntranceOpenInfo } from '#module/entrance/EntranceConfigInterface';
import type { BattleType } from '#proxy/proto/BattleProto';
import type { Feature } from '#proxy/proto/CommonProto';
import type { BattleCustomParamsVo } from './vos/BattleCustomParamsVo';
import type { BattleModuleConfig } from './vos/BattleModuleConfig';
import type { BattleVo } from './vos/BattleVo';

/** How a mode's battles of one type are played. By default they start at once and lead back to the mode's screen. */
export interface ModeBattles extends Omit<Partial<BattleModuleConfig>, 'name'> {
  readonly name: string;
  /** Called before a battle is played. Returns what differs from the default way of showing it. */
  readonly dress?: (battle: BattleVo) => Partial<BattleCustomParamsVo> | undefined;
  /** The reply to the challenge brings the reward; the battle only shows it. */
  readonly isPaidByReply?: boolean;
  /**
   * Called in place of starting the battle: the mode does that later, with `startBattle` of `BattleMgr`, or only shows the
   * result, with `showBattleResulet`.
   */
  readonly later?: (battle: BattleVo) => void;
}

/** Declaration of a fighting mode. Its functions are called anew each time, so they may read the mode's store. */
export interface ModeRules {
  /** While this feature is locked, the mode sends no requests and shows no red dot. Jumps to it open the mode. */
  readonly feature: Feature;
  /** Screen that jumps open, above the page of all modes, and to which the player returns after a battle. */
  readonly screen?: ViewRef<unknown>;
  /** Opens the mode's screen, if it needs more than `screen`. */
  readonly open?: (data?: unknown) => void;
  readonly battles: { readonly [type in BattleType]?: ModeBattles };
  /** Red dots by `NoticeType`: whether each is on, or the number of things that wait. */
  readonly dots?: Readonly<Record<number, () => boolean | number>>;
  /** Red dot that is on while one of `dots` is; by default that of the mode's entrance. */
  readonly dotParent?: number;
  /** What the mode's entrance shows while the mode is unlocked. */
  readonly entrance?: () => Partial<EntranceOpenInfo>;
  /**
   * Requests the mode's record: when the player enters the game, when the mode is unlocked, on a new day and after a
   * reconnect. Pass `args` on with the request, so that it is repeated after a lost answer.
   */
  readonly ask?: (args: unknown[], isAgain: boolean) => void;
}

/** Functions of `FightModeMgr`, which replaces these defaults with its own. */
export const modeHooks = {
  afterFight: (_mode: FightMode, tell: () => void): void => tell(),
  isFighting: (_mode: FightMode): boolean => false,
  ask(_mode: FightMode): void {},
  /** Makes up for a failed request. */
  recover(_mode: FightMode, _failure: RequestFailure): void {},
  /** Registers a mode that is declared while the game runs. */
  join(_mode: FightMode): void {},
};

/** A declared mode, as its store uses it. */
export class FightMode {
  static readonly all = new Set<FightMode>();

  private readonly gate = new RequestGate((failure) => modeHooks.recover(this, failure));

  constructor(readonly rules: ModeRules) {
    FightMode.all.add(this);
    // Deferred, as the mode's store is defined further down in the same file.
    queueMicrotask(() => modeHooks.join(this));
  }

  /**
   * Calls `tell` once the player has watched, skipped or left the last fight; at once if there is none. For whatever a
   * reply or a push changes after a fight. Several calls run in their order.
   */
  afterFight(tell: () => void): void {
    modeHooks.afterFight(this, tell);
  }

  /**
   * Whether a request is pending, or a fight has arrived that the player hasn't watched, skipped or left yet. Its screen
   * may still be loading, and the store doesn't show its effects, so another tap mustn't use the next try.
   */
  get isBusy(): boolean {
    return this.gate.asked.size > 0 || modeHooks.isFighting(this);
  }

  /**
   * Like `isBusy`, for what a tap does: while a request is pending, or after a lost answer until the stores have been
   * reloaded, the player is told to wait.
   */
  mustWait(): boolean {
    return this.gate.mustWait() || this.isBusy;
  }

  /** Lets a tap wait for the pending request; see `RequestGate`. It is dropped if that has led to a fight. */
  whenFree(tap: () => void, thing: number): void {
    this.gate.whenFree(() => {
      if (!this.isBusy) tap();
    }, thing);
  }

  /**
   * Sends a request of the player, such as for a fight, a chest or more tries, unless one is pending. `send` must pass
   * `args` on. After a failure the mode's record is requested again. If the answer got lost, the player sees what was
   * won as soon as the stores have been reloaded.
   */
  request(send: (args: unknown[]) => void, end?: Ending): void {
    this.gate.ask(send, end);
  }

  /** Requests the mode's record again. */
  ask(): void {
    modeHooks.ask(this);
  }
}

/**
 * Declares a fighting mode, beside its store. Jump, battle types, red dots, entrance and requests are registered each
 * time the player enters the game, and removed when the player leaves.
 */
export function fightMode(rules: ModeRules): FightMode {
  return new FightMode(rules);
}
