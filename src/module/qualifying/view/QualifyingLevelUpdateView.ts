import { Motions } from '#engine/motion/Motions';
import { tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { AudioConfig } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { GameButton } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { i18n } from '#runtime/i18n';
import { idleRates } from '../idleRates';
import { QualifyingStageItem } from '../items/QualifyingStageItem';
import { QualifyingUtils } from '../QualifyingUtils';

export interface LevelChange {
  readonly from: number;
  readonly to: number;
}

/** Style of the title: large and golden for a rise, small and nearly white for a fall. */
const RISE = { size: 96, color: '#ffe14d', scale: 1 };
const FALL = { size: 60, color: '#f2f5fa', scale: 0.86 };

/** Shows a rise or fall of the player's level, and how it changes the hourly earnings. */
export class QualifyingLevelUpdateView extends BasePanel<LevelChange> {
  override skinName = 'qualifying/prefabs/qualifyingLevelUpdateView';
  override darkAlpha = 0.78;
  override maskDuration = 0.2;
  override useDefaultAnimation = false;
  override stays = 12;
  private readonly ui = this.parts({
    btn_any: GameButton,
    rays: Node,
    warmth: Node,
    sign: Node,
    word: Label,
    stage: QualifyingStageItem,
    rates: Node,
    hint: Node,
    rateList: ListView,
  });
  private readonly motions = new Motions();

  override initRunData({ from, to }: LevelChange): void {
    const { rays, word, stage, rateList } = this.ui;
    const isUp = to > from;
    const isLeague = QualifyingUtils.getStageByLevel(to) !== QualifyingUtils.getStageByLevel(from);
    const look = isUp ? RISE : FALL;
    rays.active = isUp;
    this.ui.hint.active = !isUp;
    word.string = isUp ? i18n(isLeague ? '晋 级' : '升星啦') : i18n('下次再来');
    word.fontSize = look.size;
    word.node.color = look.color;
    stage.node.setScale(look.scale);
    stage.level = to;
    const newRates = idleRates(to);
    const rows = idleRates(from).flatMap(({ loader, num }, i) =>
      newRates[i]
        ? [{ leftLoader: loader, leftNum: num, rightLoader: newRates[i].loader, rightNum: newRates[i].num }]
        : [],
    );
    rateList.setData(rows);
    if (isUp) AudioMgr.Ins.playSound(AudioConfig.UI_Leve_Up);
    this.animateIn(isUp);
  }

  override addEvents(): void {
    this.onTap(this.ui.btn_any, () => this.close());
  }

  override onClose(): void {
    this.motions.stop();
  }

  /** Animates the title and the league, then fades in the hourly earnings below. */
  private animateIn(isUp: boolean): void {
    this.onClose();
    const { motions } = this;
    const { sign, rates } = this.ui;
    sign.setScale(isUp ? 0.3 : 1);
    sign.opacity = 0;
    motions.run(tween(sign).to(isUp ? 0.1 : 0.25, { opacity: 255 }));
    if (isUp)
      motions.run(tween(sign).to(0.18, { scale: 1.16 }).to(0.1, { scale: 0.96 }).to(0.08, { scale: 1 }));
    rates.opacity = 0;
    motions.run(tween(rates).delay(0.4).to(0.25, { opacity: 255 }));
  }
}
