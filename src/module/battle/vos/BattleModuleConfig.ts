/** How the battles of one type are shown. Each mode hands its own to `setConfig` of `BattleModule`. */
export class BattleModuleConfig {
  name = '';
  /** The player stays where he was: nobody brings him back to the mode's screen. */
  isModal = false;
  /** Back to the mode's screen after the battle. */
  jumpFun?: () => void;
  /** The mode's own battle screen. */
  openView?: () => void;
  closeView?: () => void;
  /** The mode's own result; true: it plays the battle once more. */
  openResultView?: (uuid: string) => unknown;
  /** Path of the battle's prefab. */
  viewPrefab?: string;
  /** Class name of the frame around the battle. */
  frameClass?: string;
  /** For teams that no player leads. */
  getCampFightCap?: (camp: number) => number;

  constructor(values: Partial<BattleModuleConfig> = {}) {
    Object.assign(this, values);
  }
}
