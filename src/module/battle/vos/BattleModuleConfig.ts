import type { ViewRef } from '#framework/view/viewRef';

/** How the battles of one type are shown. Each mode passes its own to `setConfig` of `BattleModule`. */
export class BattleModuleConfig {
  name = '';
  /** After the battle the player stays on the same screen, and `jumpFun` isn't called. */
  isModal = false;
  /** Returns to the mode's screen after the battle. */
  jumpFun?: () => void;
  /** The mode's own battle screen, a subclass of `BattleShellView`. */
  shell?: ViewRef<{ readonly battleType: number }>;
  /** Functions that open and close the battle's screen, in place of `shell`. */
  openView?: () => void;
  closeView?: () => void;
  /** Shows the mode's own result. Returns true if the battle's screen stays open, for a replay or the next battle. */
  openResultView?: (uuid: string) => unknown;
  /** Path of the battle's prefab. */
  viewPrefab?: string;
  /** Class name of the frame around the battle. */
  frameClass?: string;
  /** Called by the button "布阵" (formation) on the battle's screen. */
  openTeam?: () => void;
  /** After a defeat: returns the function that begins the same fight again, or undefined if the player can't. */
  again?: () => (() => void) | undefined;
  /** Returns the strength of a team without a player. */
  getCampFightCap?: (camp: number) => number;

  constructor(values: Partial<BattleModuleConfig> = {}) {
    Object.assign(this, values);
  }
}
