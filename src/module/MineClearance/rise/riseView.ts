import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { BasePanel } from '#framework/view/base/BasePanel';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import type { AbyssMazeHeroInfo_AbyssMazeHero_S2C as MazeHero } from '#proxy/proto/AbyssMazeHeroProto';
import { revivalCosts } from '#rules/maze/team';
import { MineClearanceModule, MineClearanceModuleEventType } from '../MineClearanceModule';

export interface RiseData {
  readonly slot: number;
}

/** Dialog in which the player revives a fallen hero of the maze. */
export class riseView extends BasePanel<RiseData> {
  override skinName = 'MineClearance/prefabs/rise/riseView';
  private readonly ui = this.parts({ fallen: HeroDynamicModel, btn_rise: ColorCostBtnComponent });
  private uuid = '';

  private get member(): MazeHero | undefined {
    return MineClearanceModule.Ins.getBattleHeroList().find(({ hero }) => hero?.uuid === this.uuid);
  }

  override initRunData({ slot }: RiseData): void {
    this.uuid = MineClearanceModule.Ins.getBattleHeroList().get(slot)?.hero?.uuid ?? '';
  }

  override updateView(): void {
    const { fallen, btn_rise } = this.ui;
    const { hero, resurrectionnum = 0 } = this.member ?? {};
    fallen.code = hero?.code ?? 0;
    const [price] = revivalCosts(resurrectionnum)?.entites ?? [];
    btn_rise.cost = price;
  }

  override addEvents(): void {
    this.onTap(this.ui.btn_rise, () => {
      if (this.member) MineClearanceModule.Ins.revive(this.member);
    });
    this.hear(MineClearanceModule.Ins, MineClearanceModuleEventType.updateHeroList, () => {
      // Once the boss is beaten, the next layer revives everybody for free.
      if (this.member && !this.member.isAlive && !MineClearanceModule.Ins.hasDoor) this.updateView();
      else this.close();
    });
  }
}
