import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { GuildWarBattleStatus } from '../../types/GuildWarType';
import { Clash } from '../Clash';
import { EntityState } from '../EntityFSM';
import type { SoldierEntity } from '../SoldierEntity';
import { SoldierPos } from '../soldierPlaces';

/** Fights until the road is decided. */
export class SoldierFightingState extends EntityState<SoldierEntity> {
  private clash: Clash | undefined;

  getStateEnum = (): GuildWarBattleStatus => GuildWarBattleStatus.Fighting;

  override exit(): void {
    this.clash?.end();
    this.clash = undefined;
  }

  protected play(soldier: SoldierEntity): void {
    const { route, team } = soldier.vo;
    const [, own, theirs] = SoldierPos(route, team);
    soldier.standAt(own);
    soldier.playAction(ROLE_ACTION.GJ);
    // One effect for both sides, shown by our soldier, who has the longer way and arrives last.
    if (team === 0 && soldier.layer) this.clash = new Clash(soldier.layer, own, theirs);
  }
}
