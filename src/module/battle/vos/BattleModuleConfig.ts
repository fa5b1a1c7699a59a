import type { ViewRef } from '#framework/view/viewRef';

/** How the battles of one type are shown. Each mode hands its own to `setConfig` of `BattleModule`. */
export class BattleModuleConfig {
  name = '';
  /** The player stays where he was: nobody brings him back to the mode's screen. */
  isModal = false;
  /** Back to the mode's screen after the battle. */
  jumpFun?: () => void;
  /** The mode's own battle screen, a kind of `BattleShellView`. */
  shell?: ViewRef<{ readonly battleType: number }>;
  /** In place of that: how its battle screen comes and goes. */
  openView?: () => void;
  closeView?: () => void;
  /** The mode's own result; true: the screen stays, as it plays this battle once more or goes on with the next. */
  openResultView?: (uuid: string) => unknown;
  /** Path of the battle's prefab. */
  viewPrefab?: string;
  /** Class name of the frame around the battle. */
  frameClass?: string;
  /** The button "布阵" on the battle's screen, where it has one. */
  openTeam?: () => void;
  /** Who has lost may try the same again at once: how, or nothing when he can't. */
  again?: () => (() => void) | undefined;
  /** For teams that no player leads. */
  getCampFightCap?: (camp: number) => number;

  constructor(values: Partial<BattleModuleConfig> = {}) {
    Object.assign(this, values);
  }
}
