import { GameMgr } from '#core/manager/GameMgr';
import { AI_TORCH_ENTITY_ID, BattleUserCmdType } from '#framework/battle/data/BattleClientDef';
import { BattleUserCmdMgr } from '#framework/battle/effect/BattleUserCmdMgr';
import { SummonerModule } from '#module/summoner/SummonerModule';
import type { TurretInfo_HangUpSystem_S2C } from '#proxy/proto/HangUpSystemProto';
import { TimeMgr } from '#runtime/TimeMgr';

/** Knows which torch burns, and tells the running battle when it has gone out or when the summoner hits harder. */
export class TorchWatch {
  /** 0: none burns. */
  code = 0;
  private attack = 0;
  private timer = 0;

  constructor(
    private readonly torch: () => TurretInfo_HangUpSystem_S2C | undefined,
    /** Another one burns: the team is stronger, so the battle begins anew. */
    private readonly onLit: () => void,
  ) {}

  check(): void {
    const torch = this.torch();
    const code = torch && torch.endDt > GameMgr.Ins.serverTime() ? torch.code : 0;
    const isNew = code !== this.code;
    this.code = code;
    if (code && isNew) {
      this.onLit();
      TimeMgr.remove(this.timer);
      this.timer = TimeMgr.callInterval(1, this.check, this);
    } else this.tellBattle();
    if (!code) this.stop();
  }

  onSummonerChanged(): void {
    const { clickAttack } = SummonerModule.Ins;
    if (clickAttack === this.attack) return;
    this.attack = clickAttack;
    this.tellBattle();
  }

  clear(): void {
    this.stop();
    this.code = 0;
    this.attack = 0;
  }

  private stop(): void {
    TimeMgr.remove(this.timer);
    this.timer = 0;
  }

  private tellBattle(): void {
    const { code } = this;
    const args = { entityID: AI_TORCH_ENTITY_ID, attack: SummonerModule.Ins.clickAttack, code };
    BattleUserCmdMgr.Ins.addCmd({ type: BattleUserCmdType.TORCH_ATTACK_CHANGED, args });
  }
}
