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
const CHANGE_COLOR = 0x36ffac;
const DIGIT_SIZE = 36;
const DIGIT_GAP = -5;
const DIGIT_STEP = DIGIT_SIZE + DIGIT_GAP;
const FADE_TIME = 0.35;
/** Width of the dark strip, unless the numbers need more, and its margin behind them. */
const STRIP_WIDTH = 480;
const STRIP_MARGIN = 24;
/** Distance from the window's upper edge to the banner's centre, which is above all titles. */
const TOP_OFFSET = 40;

/** Banner with a change of the player's fight capacity, and the new total, whose digits appear after a flash. */
export class FightUpEffect extends PrefabEffectBase<{ add: number; total: number }> {
  /**
   * `totalFightNums` holds a label for each digit, and `totalFightEffects` a flash for each. The first label is the
   * template of the others; the end of the first flash reveals all digits.
   */
  private readonly ui = this.parts({
    fightBanner: GameSpine,
    background: Node,
    changeFightNum: Label,
    totalFightNums: Node,
    totalFightNum: Label,
    totalFightEffects: Node,
    totalFightEffect: GameSpine,
  });

  override playEffect({ add, total }: { add: number; total: number }, done: () => void): void {
    this.node.opacity = 255;
    this.node.y = UIMgr.Ins.canvasSize.y / 2 - windowInsets().top - TOP_OFFSET;
    const { changeFightNum } = this.ui;
    changeFightNum.node.color = CHANGE_COLOR;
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
    const { background, changeFightNum, totalFightNums, totalFightNum, totalFightEffects, totalFightEffect } =
      this.ui;
    const width = digits.length * DIGIT_STEP - DIGIT_GAP;
    for (const child of [...totalFightNums.children, ...totalFightEffects.children]) child.active = false;
    for (const [i, digit] of [...digits].entries()) {
      const x = DIGIT_SIZE / 2 + DIGIT_STEP * i;
      const label = totalFightNums.children[i] ?? totalFightNums.addChild(copyNode(totalFightNum.node));
      label.active = true;
      label.x = x;
      label.getComponent(Label)!.string = digit;
      this.flash(totalFightEffects.children[i] ?? totalFightEffects.addChild(new Node('flash')), x);
    }
    const { node: change, string: words } = changeFightNum;
    change.x = width / 2;
    const end = change.x + changeFightNum.lengthOf(words) * (1 - change.anchorX);
    background.width = Math.max(STRIP_WIDTH, 2 * (end + STRIP_MARGIN));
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
