import { BattleEnterSceneType } from '#framework/battle/data/BattleClientDef';

/** What a mode adds to one battle. */
export interface BattleArgs {
  /** Seconds more until the end is told; may be below 0. */
  readonly delayEnd?: number;
  /** Handed to the end of the battle. */
  readonly ext?: { readonly dyingEntityID?: number };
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
