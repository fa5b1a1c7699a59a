import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { Node } from '#engine/scene/Node';
import { Toggle, ToggleEvent } from '#engine/ui/Toggle';
import { GameButton } from '#extension/game/GameButton';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import { HangUpModule } from '../../HangUpModule';
import { HomePart } from './HomePart';

/** Tools for testers: print the running battle, or play it again and again. */
export class Testers extends HomePart {
  private readonly ui = this.parts({ gp_test: Node, btn_report: GameButton, btn_replay: Toggle });

  override init(node: Node): void {
    super.init(node);
    this.ui.gp_test.active = SDKMgr.Ins.getPerformConfig(PerformType.OpenGM, 0) === 1;
    this.ui.btn_replay.isChecked = HangUpModule.Ins.debugReplay;
  }

  override addEvents(): void {
    const { btn_report, btn_replay } = this.ui;
    this.onTap(btn_report, () => BattleMgr.Ins.debugPrint(HangUpModule.Ins.battleData?.uuid ?? ''));
    this.hear(btn_replay.node, ToggleEvent.Toggled, ({ isChecked }) => {
      HangUpModule.Ins.debugReplay = isChecked;
    });
  }
}
