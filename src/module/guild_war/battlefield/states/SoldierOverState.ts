import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { GuildWarBattleStatus } from '../../types/GuildWarType';
import { EntityState } from '../EntityFSM';
import type { SoldierEntity } from '../SoldierEntity';
import { FlyTargetPos, SoldierPos } from '../soldierPlaces';

/** The winner rests in the other camp; the loser is gone. */
export class SoldierOverState extends EntityState<SoldierEntity> {
  getStateEnum = (): GuildWarBattleStatus => GuildWarBattleStatus.Over;

  protected play(soldier: SoldierEntity): void {
    const { route, team, isWin } = soldier.vo;
    soldier.isSeen = isWin;
    soldier.standAt(isWin ? SoldierPos(route, team)[3] : FlyTargetPos[team]);
    soldier.playAction(ROLE_ACTION.DJ);
    this.isComplete = true;
  }
}
