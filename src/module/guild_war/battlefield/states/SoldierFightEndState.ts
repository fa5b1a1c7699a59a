import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { GuildWarBattleStatus, GuildWarEntityWithdrawType as Withdraw } from '../../types/GuildWarType';
import { EntityState } from '../EntityFSM';
import type { SoldierEntity } from '../SoldierEntity';
import { FlyTargetPos, SoldierPos } from '../soldierPlaces';

/** The winner runs on to the other camp; the loser is knocked off the field. */
export class SoldierFightEndState extends EntityState<SoldierEntity> {
  getStateEnum = (): GuildWarBattleStatus => GuildWarBattleStatus.FightEnd;

  protected play(soldier: SoldierEntity): void {
    const { route, team, withdraw } = soldier.vo;
    const done = () => {
      this.isComplete = true;
      soldier.setState(GuildWarBattleStatus.Over);
    };
    if (withdraw === Withdraw.Advance) {
      soldier.playAction(ROLE_ACTION.PB);
      soldier.moveTo(SoldierPos(route, team).slice(1), done);
    } else if (withdraw === Withdraw.FlyAway) {
      soldier.playAction(ROLE_ACTION.DJ);
      soldier.flyTo(FlyTargetPos[team], done);
    }
  }
}
