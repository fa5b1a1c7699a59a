import { TouchType } from '#engine/input/EventTouch';
import { tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BaseView } from '#framework/view/base/BaseView';
import { ListView } from '#framework/view/list/ListView';
import type { DrawResult } from '../GashaponModule';
import { newcomersOf } from '../newcomersOf';

/** Seconds in which taps are ignored, as they were meant for the last screen. */
const CLOSE_GUARD = 0.5;

/**
 * Shows all new heroes of a draw together. It waits for a tap: if it closed by itself, that tap could hit the buttons below,
 * and pay for another draw.
 */
export class GashaponResultView extends BaseView<DrawResult> {
  override skinName = 'gacha/prefabs/gashaponResultView';
  private readonly ui = this.parts({ word: Node, newcomers: ListView });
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
    this.timers.after(CLOSE_GUARD, () => {
      this.mayClose = true;
    });
  }
}
