import { BattleEnterSceneType } from '#framework/battle/data/BattleClientDef';

/** Something that the whole team has learned, with the cell of its quality. */
export interface Talent {
  readonly icon: string;
  readonly cell: number;
  readonly level: number;
}

/** What a mode adds to one battle. */
export interface BattleArgs {
  /** Seconds more until the end is told; may be below 0. */
  readonly delayEnd?: number;
  /** Handed to the end of the battle. */
  readonly ext?: { readonly dyingEntityID?: number };
  /** In the tower: the floor's name. */
  readonly title?: string;
  /** Against a boss: the damage that each reward asks for, rising. */
  readonly steps?: readonly number[];
  /** In the canyon: the wave, what the team has learned, and the next boss with the waves until he comes. */
  readonly wave?: number;
  readonly talents?: readonly Talent[];
  readonly nextBoss?: { readonly icon: string; readonly waves: number };
  readonly [key: string]: unknown;
}

/** How a mode wants one battle to be shown. */
export class BattleCustomParamsVo {
  battleType = 0;
  enterType = BattleEnterSceneType.Normal;
  /** The warning before the battle, by its animation; empty: none. */
  bossTips = '';
  /** A boss to introduce, by his hero code; 0: none. */
  bossDescCode = 0;
  bossHpInfo: { name: string; icon: string } | undefined;
  /** Told before the battle; 0: none. */
  storyID = 0;
  args: BattleArgs | undefined;
}
