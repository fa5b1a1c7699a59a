import { BattleEnterSceneType } from '#framework/battle/data/BattleClientDef';

/** Something that the whole team has learned. `cell` is the frame in the colour of its quality. */
export interface Talent {
  readonly icon: string;
  readonly cell: number;
  readonly level: number;
}

/** Values that a mode adds to one battle. */
export interface BattleArgs {
  /** Additional seconds until the battle's end; may be negative. */
  readonly delayEnd?: number;
  /** Used at the end of the battle: the entity that dies then. */
  readonly ext?: { readonly dyingEntityID?: number };
  /** In the tower: name of the floor. */
  readonly title?: string;
  /** Against a boss: the damage needed for each reward, in rising order. */
  readonly steps?: readonly number[];
  /** In the canyon: the wave, the team's talents, and the next boss with the number of waves until it comes. */
  readonly wave?: number;
  readonly talents?: readonly Talent[];
  readonly nextBoss?: { readonly icon: string; readonly waves: number };
  readonly [key: string]: unknown;
}

/** How one battle is shown, as set by its mode. */
export class BattleCustomParamsVo {
  battleType = 0;
  enterType = BattleEnterSceneType.Normal;
  /** Animation of the warning before the battle; empty for none. */
  bossTips = '';
  /** Hero code of a boss to introduce before the battle; 0 for none. */
  bossDescCode = 0;
  bossHpInfo: { name: string; icon: string } | undefined;
  /** Story that is told before the battle; 0 for none. */
  storyID = 0;
  args: BattleArgs | undefined;
}
