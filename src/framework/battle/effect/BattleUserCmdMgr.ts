import { List } from '#runtime/List';
import { single } from '#runtime/single';

/** What the player does during a battle. */
export interface BattleUserCmdVo {
  readonly type: number;
  readonly args: unknown;
}

/** More can't be meant for one frame: without a battle that takes them, taps would pile up. */
const MOST = 20;

/** Keeps what the player's hand asks of the running battle until the battle takes it. */
export class BattleUserCmdMgr {
  static get Ins(): BattleUserCmdMgr {
    return single(BattleUserCmdMgr);
  }

  private readonly commands = new List<BattleUserCmdVo>();

  addCmd(command: BattleUserCmdVo): void {
    // The oldest of its kind gives way, so that many taps never push out word of a better torch.
    if (this.commands.length >= MOST) {
      this.commands.removeAt(this.commands.findIndex(({ type }) => type === command.type));
    }
    this.commands.add(command);
  }

  getCmdList(): List<BattleUserCmdVo> {
    return this.commands;
  }

  clear(): void {
    this.commands.clear();
  }
}
