import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { GuildWarBattleStatus } from '../../types/GuildWarType';
import { EntityState } from '../EntityFSM';
import type { SoldierEntity } from '../SoldierEntity';
import { RestPos } from '../soldierPlaces';

/** Outside the battle our soldiers rest around their crystal, and the opponent's are hidden. */
export class SoldierWaitingState extends EntityState<SoldierEntity> {
  getStateEnum = (): GuildWarBattleStatus => GuildWarBattleStatus.Waiting;

  protected play(soldier: SoldierEntity): void {
    const { team, route } = soldier.vo;
    soldier.isSeen = team === 0;
    soldier.standAt(RestPos[route]);
    soldier.playAction(ROLE_ACTION.DJ);
    this.isComplete = true;
  }
}
