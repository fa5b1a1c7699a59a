import { TimerManager } from '#core/utils/time/TimerManager';
import { AI_TORCH_ENTITY_ID, BattleUserCmdType } from '#framework/battle/data/BattleClientDef';
import { BattleUserCmdMgr } from '#framework/battle/effect/BattleUserCmdMgr';
import { SummonerModule } from '#module/summoner/SummonerModule';
import type { TurretInfo_HangUpSystem_S2C } from '#proxy/proto/HangUpSystemProto';
import { Timers } from '#runtime/Timers';

/** Tracks the burning torch. Updates the battle when the torch goes out or the summoner's attack changes. */
export class TorchWatch {
  /** Code of the burning torch; 0 for none. */
  code = 0;
  private attack = 0;
  private readonly timers = new Timers(this);

  constructor(
    private readonly torch: () => TurretInfo_HangUpSystem_S2C | undefined,
    /** Called when another torch burns. The battle then starts again with the stronger team. */
    private readonly onLit: () => void,
  ) {}

  check(): void {
    const torch = this.torch();
    const code = torch && torch.endDt > TimerManager.getServerTime() ? torch.code : 0;
    const isNew = code !== this.code;
    this.code = code;
    if (code && isNew) {
      this.onLit();
      this.timers.every(1, this.check);
    } else this.updateBattle();
    if (!code) this.timers.end();
  }

  onSummonerChanged(): void {
    const { clickAttack } = SummonerModule.Ins;
    if (clickAttack === this.attack) return;
    this.attack = clickAttack;
    this.updateBattle();
  }

  clear(): void {
    this.timers.end();
    this.code = 0;
    this.attack = 0;
  }

  private updateBattle(): void {
    const { code } = this;
    const args = { entityID: AI_TORCH_ENTITY_ID, attack: SummonerModule.Ins.clickAttack, code };
    BattleUserCmdMgr.Ins.addCmd({ type: BattleUserCmdType.TORCH_ATTACK_CHANGED, args });
  }
}
