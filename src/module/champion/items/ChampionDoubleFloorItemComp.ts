import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import type { TowerRow } from '../towerPlan';
import { ChampionFloorItemComp } from './ChampionFloorItemComp';

/** A storey of the tower. While the summoner leaps to the next tower, the storey beside it shows, too. */
export class ChampionDoubleFloorItemComp extends BaseItemRender<TowerRow> {
  private readonly ui = this.parts({ floor1: ChampionFloorItemComp, floor2: ChampionFloorItemComp });

  override dataChanged(): void {
    const { floor1, floor2 } = this.ui;
    const { floorData, next } = this.data;
    floor1.data = floorData;
    floor2.node.active = next !== undefined;
    if (next) floor2.data = next;
  }
}
