import { BattleMgr } from '#module/battle/driver/BattleMgr';
import { type BattleShellData, BattleShellView } from '#module/battle/view/BattleShellView';
import { CanyonModule } from '../CanyonModule';

/** The screen of the canyon's waves. Opened without a battle, it begins the next wave. */
export class CanyonBattleView extends BattleShellView {
  override initRunData(data: BattleShellData): void {
    super.initRunData(data);
    if (!BattleMgr.Ins.getRuntime(data.battleType).unfinished) CanyonModule.Ins.course.goOn();
  }
}
