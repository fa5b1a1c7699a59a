import { List } from '#runtime/List';
import { single } from '#runtime/single';

/** A command that the player gives during a battle. */
export interface BattleUserCmdVo {
  readonly type: number;
  readonly args: unknown;
}

/** Maximum number of queued commands. Without a running battle, taps would pile up. */
const MAX_COMMANDS = 20;

/** Queues the player's commands until the running battle takes them. */
export class BattleUserCmdMgr {
  static get Ins(): BattleUserCmdMgr {
    return single(BattleUserCmdMgr);
  }

  private readonly commands = new List<BattleUserCmdVo>();

  addCmd(command: BattleUserCmdVo): void {
    // Removes the oldest command of the same type, so that taps never displace a change of the torch.
    if (this.commands.length >= MAX_COMMANDS) {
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
