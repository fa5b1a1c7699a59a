import { GuildWarBattleStatus } from '../../types/GuildWarType';
import { EntityState } from '../EntityFSM';
import type { TowerEntity } from '../TowerEntity';

export class TowerWaitingState extends EntityState<TowerEntity> {
  getStateEnum = (): GuildWarBattleStatus => GuildWarBattleStatus.Waiting;

  protected play(tower: TowerEntity): void {
    tower.stand();
    this.isComplete = true;
  }
}
