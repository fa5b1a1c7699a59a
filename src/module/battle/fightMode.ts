import type { UILayerType } from '#framework/view/UIEnums';
import type { ViewRef } from '#framework/view/viewRef';
import type { EntranceOpenInfo } from '#module/entrance/EntranceConfigInterface';
import type { BattleType } from '#proxy/proto/BattleProto';
import type { Feature } from '#proxy/proto/CommonProto';
import type { BattleCustomParamsVo } from './vos/BattleCustomParamsVo';
import type { BattleModuleConfig } from './vos/BattleModuleConfig';
import type { BattleVo } from './vos/BattleVo';

/** The battles of one type. Without a word about it they are played at once, and lead back to the mode's screen. */
export interface ModeBattles extends Omit<Partial<BattleModuleConfig>, 'name'> {
  readonly name: string;
  /** Called before a battle is played: how it is to be shown, as far as it isn't like all others. */
  readonly dress?: (battle: BattleVo) => Partial<BattleCustomParamsVo> | undefined;
  /** The reply to the challenge brings the reward; the battle only shows it. */
  readonly isPaidByReply?: boolean;
  /** The mode starts it by itself, with `startBattle` of `BattleMgr`, a moment later. */
  readonly later?: (battle: BattleVo) => void;
  /** Whether the player wants no battles, only their results; the mode opens these. */
  readonly isSkipped?: () => boolean;
}

/** What a mode of fights is. All of it is asked for again each time, so it may read the mode's store. */
export interface ModeRules {
  /** While it is locked the mode asks for nothing, and shows no red dot. Jumps to it open the mode. */
  readonly feature: Feature;
  /** Where jumps lead, and where the player comes back to after a battle. */
  readonly screen?: ViewRef<unknown>;
  /** Of the screen; by default it lies above the bottom menu's own, on `FullScreen`. */
  readonly layer?: UILayerType;
  /** In place of that: the mode's own way to its screen. */
  readonly open?: (data?: unknown) => void;
  readonly battles: { readonly [type in BattleType]?: ModeBattles };
  /** By `NoticeType`: whether the red dot is on, or how much waits. */
  readonly dots?: Readonly<Record<number, () => boolean | number>>;
  /** Shows all of them; by default the dot of the mode's entrance, where it has one. */
  readonly dotParent?: number;
  /** What its entrance says once it is open, where it has one. */
  readonly entrance?: () => Partial<EntranceOpenInfo>;
  /**
   * Asks the server for the mode's record: on the way into the game, as soon as progress has opened the mode, on a new
   * day and after a reconnect. `args` go along with the request, so that a lost answer is asked for again.
   */
  readonly ask?: (args: unknown[], isAgain: boolean) => void;
}

/** Who leads the modes. He puts himself in; until then nothing is held back. */
export const modeLeader = {
  afterFight: (_mode: FightMode, tell: () => void): void => tell(),
  ask(_mode: FightMode): void {},
  /** It has been declared while the game runs. */
  join(_mode: FightMode): void {},
};

/** A declared mode, as its store uses it. */
export class FightMode {
  static readonly all = new Set<FightMode>();

  constructor(readonly rules: ModeRules) {
    FightMode.all.add(this);
    // The store that it asks stands in the same file, further down.
    queueMicrotask(() => modeLeader.join(this));
  }

  /**
   * For whatever a reply or a push changes: it is told once the player has watched or skipped the fight that it comes
   * from, in any case and in the order in which it came. At once where there is no fight.
   */
  afterFight(tell: () => void): void {
    modeLeader.afterFight(this, tell);
  }

  /** Asks for the record anew. */
  ask(): void {
    modeLeader.ask(this);
  }
}

/**
 * Declares a mode of fights, beside its store. Jump, battle types, red dots, entrance and requests follow from it, at
 * each entry into the game, and end with it.
 */
export function fightMode(rules: ModeRules): FightMode {
  return new FightMode(rules);
}
