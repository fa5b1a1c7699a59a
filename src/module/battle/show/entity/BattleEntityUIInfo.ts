import { SkillBaseLO } from '#config/table/skills';
import { HERO_RACE_CONFIG } from '#core/constant/display';
import { type Pace, type Tween, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import type { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import type { GameSprite } from '#extension/game/GameSprite';
import { BattleCampPosType } from '#framework/battle/data/BattleClientDef';
import type { BattleEntityData, BuffData } from '#framework/battle/data/BattleDataDefine';
import { setHpLineAnimation } from '#framework/battle/model/setHpLineAnimation';
import { SkillActionType } from '#proxy/proto/battle/skills';
import type { BattleBuffList } from './BattleBuffList';

const FADE_TIME = 0.5;
/** Height of the bars, as a part of the figure's height. */
const BARS_HEIGHT_PART = 0.6;

/** The bars for life and anger over a figure's head. */
export class BattleEntityUIInfo extends BaseComponent {
  static settings: readonly string[] = [
    'Label_level',
    'bufflst',
    'hpLine',
    'hpLine_2',
    'hpBg',
    'shieldNode',
    'angerLine',
    'angerBg',
    'angerFull',
    'Sprite_type',
    'hpWidth',
    'angerWidth',
  ];

  Label_level!: Label;
  bufflst!: BattleBuffList;
  /** Life bars for figures on the left and on the right. */
  hpLine!: Node;
  hpLine_2!: Node;
  /** Shows for a moment the life that has just been lost. */
  hpBg!: Node;
  shieldNode!: Node;
  angerLine!: Node;
  /** Its parent contains all parts of the anger bar. */
  angerBg!: Node;
  angerFull!: Node;
  Sprite_type!: GameSprite;
  hpWidth = 78;
  angerWidth = 78;
  isBackground = false;
  private topGroup: Node | undefined;
  private isFirst = true;
  private hpTween: Tween | undefined;
  private angerTween: Tween | undefined;
  private dieTween: Tween | undefined;
  private code = 0;
  private hasAnger = true;
  private pace: Pace | undefined;

  override onLoad(): void {
    this.topGroup = this.node.find('node_top');
  }

  updateUIInfo(record: BattleEntityData, pace?: Pace): void {
    this.pace = pace;
    if (record.isFake) {
      this.node.opacity = 0;
      return;
    }
    const isLeft = record.campPosType === BattleCampPosType.Left;
    const width = barWidth(record.life, record.lifeMax, this.hpWidth);
    show(this.hpLine, isLeft);
    show(this.hpLine_2, record.campPosType === BattleCampPosType.Right);
    this.hpTween = this.animateBar(isLeft ? this.hpLine : this.hpLine_2, this.hpBg, width, this.hpTween);
    this.shieldNode.width = barWidth(Math.min(record.shield, record.lifeMax), record.lifeMax, this.hpWidth);
    if (record.code !== this.code) {
      this.code = record.code;
      this.hasAnger = record.skillLst.some((id) => SkillBaseLO.get(id)?.action === SkillActionType.Action);
      if (this.angerBg.parent) show(this.angerBg.parent, this.hasAnger);
    }
    if (this.hasAnger) {
      const anger = barWidth(record.anger, record.angerMax, this.angerWidth);
      this.angerTween = this.animateBar(this.angerLine, this.angerBg, anger, this.angerTween);
      const isFull = record.angerMax > 0 && record.anger >= record.angerMax;
      show(this.angerFull, isFull && !this.isBackground);
    }
    this.isFirst = false;
  }

  updateModle({ level, heroRace }: BattleEntityData): void {
    this.Label_level.string = String(level);
    this.Sprite_type.source = HERO_RACE_CONFIG[heroRace]?.raceIcon ?? '';
  }

  /** Places the bars over a head at this height. */
  updateTipPos(height: number): void {
    if (this.topGroup) this.topGroup.y = BARS_HEIGHT_PART * height;
  }

  updateBuff(buffs: readonly BuffData[]): void {
    this.bufflst.updateList(buffs);
  }

  playDieAnimation(seconds = FADE_TIME): void {
    this.stopDieTween();
    if (!seconds) this.node.opacity = 0;
    else this.dieTween = tween(this.node, this.pace).to(seconds, { opacity: 0 }).start();
  }

  stopDieTween(): void {
    this.dieTween?.stop();
    this.dieTween = undefined;
  }

  /** Taken from the pool. */
  impl(): void {
    this.node.active = true;
  }

  /** Put back into the pool. */
  recover(): void {
    this.reset();
    this.node.active = false;
  }

  reset(): void {
    this.isFirst = true;
    this.stopBars();
    this.bufflst.updateList([]);
    this.code = 0;
    this.stopDieTween();
  }

  clear(): void {
    this.isBackground = false;
    this.node.opacity = 0;
    this.reset();
  }

  private animateBar(bar: Node, trail: Node, width: number, previous?: Tween): Tween | undefined {
    if (!this.isFirst && !this.isBackground)
      return setHpLineAnimation(bar, trail, width, previous, this.pace);
    previous?.stop();
    bar.width = width;
    trail.width = width;
    return undefined;
  }

  private stopBars(): void {
    this.hpTween?.stop();
    this.angerTween?.stop();
    this.hpTween = undefined;
    this.angerTween = undefined;
  }
}

/** Width of a bar for `value` out of `whole`; 0 if `whole` is. */
function barWidth(value: number, whole: number, width: number): number {
  if (!(whole > 0)) return 0;
  return Math.min(Math.max(Math.floor((value * width) / whole), 0), width);
}

/** Hides a node by its opacity. Changing `active` would rebuild the draw list. */
function show(node: Node, on: boolean): void {
  node.opacity = on ? 255 : 0;
}
