import { tween } from '#engine/motion/Tween';
import { copyNode } from '#engine/prefab/copyNode';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSpine } from '#extension/game/GameSpine';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { windowInsets } from '#framework/view/safeArea';
import { UIMgr } from '#framework/view/UIMgr';
import { PrefabEffectBase } from './PrefabEffectBase';

const BANNER = 'ui_zhanlitisheng_1_02';
const FLASH = 'ui_zhanlitisheng_1_03';
const [GAIN_COLOR, LOSS_COLOR] = [0x36ffac, 0xff9a85];
const DIGIT_SIZE = 36;
const DIGIT_GAP = -5;
const STEP = DIGIT_SIZE + DIGIT_GAP;
const FADE_TIME = 0.35;
/** From the upper edge of the window to its middle: no title reaches so high. */
const BELOW_EDGE = 40;

/** The player's fight capacity has changed: the change, and the new total whose digits light up one by one. */
export class FightUpEffect extends PrefabEffectBase<{ add: number; total: number }> {
  /**
   * `totalFightNums` holds a label for each digit, the first of which serves as the template, and `totalFightEffects` a
   * flash for each: the first one's end reveals them all.
   */
  private readonly ui = this.parts({
    fightBanner: GameSpine,
    changeFightNum: Label,
    totalFightNums: Node,
    totalFightNum: Label,
    totalFightEffects: Node,
    totalFightEffect: GameSpine,
  });

  override playEffect({ add, total }: { add: number; total: number }, done: () => void): void {
    this.node.opacity = 255;
    this.node.y = UIMgr.Ins.canvasSize.y / 2 - windowInsets().top - BELOW_EDGE;
    const { changeFightNum } = this.ui;
    changeFightNum.node.color = add > 0 ? GAIN_COLOR : LOSS_COLOR;
    changeFightNum.string = add > 0 ? `+${add}` : String(add);
    this.playBanner(done);
    this.layOut(String(total));
  }

  private playBanner(done: () => void): void {
    const banner = this.ui.fightBanner;
    banner.setCompleteListener(() => {
      banner.setCompleteListener(undefined);
      tween(this.node).to(FADE_TIME, { opacity: 0 }).call(done).start();
    });
    banner.play(BANNER, true, true);
  }

  private layOut(digits: string): void {
    const { changeFightNum, totalFightNums, totalFightNum, totalFightEffects, totalFightEffect } = this.ui;
    const width = digits.length * STEP - DIGIT_GAP;
    for (const child of [...totalFightNums.children, ...totalFightEffects.children]) child.active = false;
    for (const [i, digit] of [...digits].entries()) {
      const x = DIGIT_SIZE / 2 + STEP * i;
      const label = totalFightNums.children[i] ?? totalFightNums.addChild(copyNode(totalFightNum.node));
      label.active = true;
      label.x = x;
      label.getComponent(Label)!.string = digit;
      this.flash(totalFightEffects.children[i] ?? totalFightEffects.addChild(new Node('flash')), x);
    }
    changeFightNum.node.x = width / 2;
    totalFightNums.x = -width / 2;
    totalFightEffects.x = -width / 2;
    totalFightNums.active = false;
    totalFightEffect.setCompleteListener(() => {
      totalFightEffect.setCompleteListener(undefined);
      for (const flash of totalFightEffects.children) flash.active = false;
      totalFightNums.active = true;
    });
  }

  private flash(node: Node, x: number): void {
    const { scaleX, scaleY } = this.ui.totalFightEffect.node;
    node.setScale(scaleX, scaleY);
    node.active = true;
    node.x = x;
    const flash = node.getComponent(GameSpine) ?? node.addComponent(GameSpine);
    flash.source = ResPathUtils.getNewUIEffectPath(FLASH);
    flash.timeScale = 1;
    flash.play(FLASH, false, true);
  }
}
