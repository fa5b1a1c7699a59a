import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { TouchType } from '#engine/input/EventTouch';
import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { UIEventType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonRewardView } from '#module/common/views';
import type { RankRecord } from '../contestPlaces';
import { ActView1023ItemComp } from '../items/ActView1023ItemComp';
import { ContestView } from './ContestView';

/** Seconds for a bite. */
const BITE_TIME = 0.28;
/** Scale of the food after each bite. */
const FOOD_SCALES = [0.84, 0.66, 0.46, 0];

/** The Feast: a day's contest of eating. The first seven players sit at the table, and the first three have medals. */
export class Actview1023 extends ContestView {
  override skinName = 'activity/prefabs/views/1023/Actview1023';
  protected readonly order = { btn_buyText: '吃', tittleText: '吃烤鸡' };
  private readonly ui = this.parts({
    ActView99Item1: ActView1023ItemComp,
    ActView99Item2: ActView1023ItemComp,
    ActView99Item3: ActView1023ItemComp,
    ActView99Item4: ActView1023ItemComp,
    ActView99Item5: ActView1023ItemComp,
    ActView99Item6: ActView1023ItemComp,
    ActView99Item7: ActView1023ItemComp,
    ColorBtn: ColorCostBtnComponent,
    bg_black: Node,
    sp_use: Node,
  });
  private eating: Tween<Node> | undefined;
  private moveEnd: (() => void) | undefined;
  private ranks: readonly RankRecord[] = [];
  private isSeated = false;

  protected get useButton(): ColorCostBtnComponent {
    return this.ui.ColorBtn;
  }

  override initRunData(): void {
    this.isSeated = false;
  }

  override addEvents(): void {
    super.addEvents();
    // A tap during the animation skips the rest.
    this.hear(this.ui.bg_black, TouchType.TOUCH_END, () => this.moveEnd?.());
    this.hear(UIMgr.Ins, UIEventType.Close, (name) => {
      if (name === CommonRewardView.name) this.rewViewClose();
    });
  }

  protected override onTurnEnd(): void {
    this.eating?.stop();
    this.moveEnd = undefined;
    this.ui.bg_black.active = false;
  }

  /** The first records are shown at once. Later changes of seats wait until the reward screen has closed. */
  protected showRanks(ranks: readonly RankRecord[]): void {
    this.ranks = ranks.toSorted((a, b) => a.rank - b.rank);
    if (!this.isSeated) {
      for (const [i, seat] of this.seats.entries()) seat.data = { rankData: this.ranks[i] };
      this.isSeated = ranks.length > 0;
    } else if (!UIMgr.Ins.isOpen(CommonRewardView)) this.rewViewClose();
  }

  protected celebrate(end: () => void): void {
    const { bg_black, sp_use } = this.ui;
    bg_black.active = true;
    sp_use.scale = 1;
    this.moveEnd = end;
    this.eating = tween(sp_use)
      .set({ scale: 0.3, angle: 0 })
      .to(BITE_TIME, { scale: 1 }, { easing: 'OutBack' });
    for (const [i, scale] of FOOD_SCALES.entries())
      this.eating.delay(BITE_TIME / 2).to(BITE_TIME / 2, { scale, angle: i % 2 ? 8 : -8 });
    this.eating.call(end).start();
  }

  private rewViewClose(): void {
    for (const [i, seat] of this.seats.entries()) seat.actionFunc({ rankData: this.ranks[i] });
  }

  private get seats(): readonly ActView1023ItemComp[] {
    const { ui } = this;
    const first = [ui.ActView99Item1, ui.ActView99Item2, ui.ActView99Item3, ui.ActView99Item4];
    return [...first, ui.ActView99Item5, ui.ActView99Item6, ui.ActView99Item7];
  }
}
