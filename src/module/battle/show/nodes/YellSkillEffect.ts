import { SkillBaseLO } from '#config/table/skills';
import { type Tween, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { LabelOutline } from '#engine/text/LabelOutline';
import { GameSpine, MODEL_QUALITY } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import { DirectionType } from '#framework/battle/effect/DirectionType';
import { EffectResState, SkillEffect } from '#framework/battle/effect/SkillEffect';
import { Color } from '#runtime/Color';
import { i18n } from '#runtime/i18n';
import { PoolMgr } from '#runtime/PoolMgr';
import { raceStyles } from './raceStyles';

const SLIDE_DISTANCE = 80;
/** Both sides' banners slide to the right. Those on the right start further left, or they would leave the screen. */
const RIGHT_SIDE_OFFSET = 2 * SLIDE_DISTANCE;
const SLIDE_IN_TIME = 0.3;
const SLIDE_OUT_TIME = 0.2;

/** Banner with the caster's figure and the skill's name. */
export class YellSkillEffect extends SkillEffect {
  model = '';
  skillID = 0;
  /** Seconds for which the banner is shown, in the battle's time. */
  duration = 0;
  /** The caster's race, which decides the banner's colours. */
  race = 0;
  private label: Label | undefined;
  private plateX = 0;
  private motion: Tween<Node> | undefined;

  override giveBack(): void {
    PoolMgr.recover(this);
  }

  override recover(): void {
    this.motion?.stop();
    this.motion = undefined;
    const { node } = this;
    if (node?.isValid) {
      const figure = node.find('role')?.getComponent(GameSpine);
      if (figure) figure.source = '';
    }
    this.label = undefined;
    super.recover();
  }

  protected override updateResState(state: EffectResState): void {
    super.updateResState(state);
    const { node } = this;
    if (state !== EffectResState.Ready || !node) return;
    const style = raceStyles[this.race] ?? raceStyles[0];
    this.label = node.find('skill_name')?.getComponent(Label);
    this.plateX ||= node.find('plate')?.x ?? 0;
    if (this.label) {
      this.label.string = SkillBaseLO.get(this.skillID)?.name || i18n('占位技能名');
      this.label.node.color = style.letters;
      const outline = this.label.getComponent(LabelOutline);
      if (outline) outline.color = Color.from(style.edge);
    }
    const bg = node.find('bg')?.getComponent(GameSprite);
    if (bg) bg.node.color = style.plate;
    const figure = node.find('role')?.getComponent(GameSpine);
    if (figure) {
      figure.qualityLevel = MODEL_QUALITY.HIGH;
      figure.source = `model/${this.model}/${this.model}`;
      figure.play('daiji', true);
    }
    this.slide(node);
    this._updateRootScale();
  }

  /** Keeps the text readable on a mirrored banner. */
  protected override _updateRootScale(): void {
    super._updateRootScale();
    const { label, node } = this;
    if (!label || !node) return;
    const isFront = this.direction === DirectionType.Front;
    node.setAnchor(isFront ? 0 : 1, 0.5);
    label.node.scaleX = isFront ? 1 : -1;
    const plate = node.find('plate');
    if (plate) plate.x = this.plateX + (isFront ? 0 : RIGHT_SIDE_OFFSET);
  }

  /** Slides in, stays, and slides out. */
  private slide(node: Node): void {
    this.motion?.stop();
    node.opacity = 0;
    const { x } = node;
    this.motion = tween(node, this.pace)
      .to(SLIDE_IN_TIME, { x: x + SLIDE_DISTANCE, opacity: 255 }, { easing: 'OutCubic' })
      .delay(this.duration - SLIDE_IN_TIME - SLIDE_OUT_TIME)
      .to(SLIDE_OUT_TIME, { x: x + 2 * SLIDE_DISTANCE, opacity: 0 }, { easing: 'InCubic' })
      .start();
  }
}
