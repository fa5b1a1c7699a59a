import type { BattleData, BattleTeamData } from '#framework/battle/data/BattleDataDefine';
import { BattleBaseWidget } from '#framework/battle/model/BattleBaseWidget';
import { BattleSide } from '#proxy/proto/BattleProto';
import { BattleModule } from '../../BattleModule';
import type { BattleArgs } from '../../vos/BattleCustomParamsVo';

/** Base of widgets that show the damage that the defenders have taken in a battle. */
export abstract class DamageWidget extends BattleBaseWidget {
  private uuid = '';
  /** Sum of the defenders' lives at the beginning; below 0 until it is known. */
  private initialHp = -1;

  protected abstract begin(args: BattleArgs): void;
  protected abstract showDamage(damage: number, defence: BattleTeamData): void;

  override onBattleDataChanged({ uuid }: BattleData): void {
    if (uuid === this.uuid) return;
    this.uuid = uuid;
    this.initialHp = -1;
    this.begin(BattleModule.Ins.getCustomParamsByBattleUUID(uuid)?.args ?? {});
  }

  override onTeamInfoChanged(teams: readonly BattleTeamData[]): void {
    const defence = teams.find(({ camp }) => camp === BattleSide.EBattleSideDefence);
    if (!defence) return;
    if (this.initialHp < 0) this.initialHp = defence.sumHp;
    this.showDamage(Math.max(0, this.initialHp - defence.sumHp), defence);
  }

  /** The same battle may be played again. */
  override reset(): void {
    this.uuid = '';
  }
}
