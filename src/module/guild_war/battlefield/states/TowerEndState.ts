import { GuildWarBattleStatus } from '../../types/GuildWarType';
import { EntityState } from '../EntityFSM';
import type { TowerEntity } from '../TowerEntity';

/** The loser's tower bursts, and burns from then on. */
export class TowerEndState extends EntityState<TowerEntity> {
  getStateEnum = (): GuildWarBattleStatus => GuildWarBattleStatus.FightEnd;

  protected play(tower: TowerEntity): void {
    if (tower.vo.isWin) tower.stand();
    else {
      tower.lieInRuins();
      tower.burst(() => {
        this.isComplete = true;
      });
    }
  }
}
