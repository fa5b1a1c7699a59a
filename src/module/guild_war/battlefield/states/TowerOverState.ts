import { GuildWarBattleStatus } from '../../types/GuildWarType';
import { EntityState } from '../EntityFSM';
import type { TowerEntity } from '../TowerEntity';

export class TowerOverState extends EntityState<TowerEntity> {
  getStateEnum = (): GuildWarBattleStatus => GuildWarBattleStatus.Over;

  protected play(tower: TowerEntity): void {
    if (tower.vo.isWin) tower.stand();
    else tower.lieInRuins();
    this.isComplete = true;
  }
}
