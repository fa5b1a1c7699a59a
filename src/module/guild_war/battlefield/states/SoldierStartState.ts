import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { GuildWarBattleStatus, GuildWarStartViewShowTime } from '../../types/GuildWarType';
import { EntityState } from '../EntityFSM';
import type { SoldierEntity } from '../SoldierEntity';
import { SoldierPos } from '../soldierPlaces';

/** Stands ready while the banner shows, then runs to where the sides meet. */
export class SoldierStartState extends EntityState<SoldierEntity> {
  getStateEnum = (): GuildWarBattleStatus => GuildWarBattleStatus.Start;

  protected play(soldier: SoldierEntity): void {
    const [camp, front] = SoldierPos(soldier.vo.route, soldier.vo.team);
    soldier.standAt(camp);
    soldier.playAction(ROLE_ACTION.DJ);
    soldier.wait(GuildWarStartViewShowTime, () => {
      soldier.playAction(ROLE_ACTION.PB);
      soldier.moveTo([front], () => {
        this.isComplete = true;
        soldier.setState(GuildWarBattleStatus.Fighting);
      });
    });
  }
}
