import { TouchType } from '#engine/input/EventTouch';
import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BaseView } from '#framework/view/base/BaseView';
import { ListView } from '#framework/view/list/ListView';
import type { DrawResult } from '../GashaponModule';
import { newcomersOf } from '../newcomersOf';

/** Seconds in which taps are ignored, as they were meant for the last screen, and until the screen closes by itself. */
const [CLOSE_GUARD, SHOW_TIME] = [0.5, 4];

/** Shows all new heroes of a draw together. */
export class GashaponResultView extends BaseView<DrawResult> {
  override skinName = 'gacha/prefabs/gashaponResultView';
  private readonly ui = this.parts({ word: Node, newcomers: ListView });
  private leaving: Tween<Node> | undefined;
  private mayClose = false;

  override initRunData({ s2c }: DrawResult): void {
    this.ui.newcomers.setData([...EntityDataLoader.Ins.getRewardList(newcomersOf(s2c)).entites]);
  }

  override addEvents(): void {
    const { word } = this.ui;
    this.hear(this.root, TouchType.TOUCH_END, () => this.mayClose && this.close());
    tween(word)
      .set({ scale: 0.3 })
      .to(0.18, { scale: 1.16 })
      .to(0.1, { scale: 0.96 })
      .to(0.08, { scale: 1 })
      .start();
    this.mayClose = false;
    this.leaving = tween(this.root)
      .delay(CLOSE_GUARD)
      .call(() => {
        this.mayClose = true;
      })
      .delay(SHOW_TIME)
      .call(() => this.close())
      .start();
  }

  override removeEvents(): void {
    this.leaving?.stop();
  }
}
