import type { HeroUpgradeAttrData } from '#component/attr/HeroUpgradeAttrItem';
import { SkillItemComponent } from '#component/attr/SkillItemComponent';
import { fightNews } from '#component/effect/fightNews';
import { HeroStarComponent } from '#component/ui/star/HeroStarComponent';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import { TouchType } from '#engine/input/EventTouch';
import { stopTweens, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { AudioConfig } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { GameSpine } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { UIUtils } from '#framework/view/UIUtils';
import { EaseType } from '#runtime/EaseType';

export interface Grown {
  /** Path of the figure's model. */
  model: string;
  quality?: number;
  /** Name of the title's animation. */
  title: string;
  rows: readonly HeroUpgradeAttrData[];
  /** Number of stars the hero has now. If given, the newest one drops onto its place. */
  stars?: number;
  /** Code of a skill that was unlocked. */
  skill?: number;
}

export const STAR_TITLE = 'ui_shengxingchenggong_01';
export const SECTION_TITLE = 'ui_shengjiechenggong';

/** Seconds for which only the title is shown. */
const TITLE_TIME = 0.45;
const CARD_TIME = 0.4;
const FADE_TIME = 0.1;
/** Drop of the newest star: seconds before it, its duration in seconds, and the star's initial scale. */
const STAR_DROP = { wait: 0.4, fall: 0.2, scale: 10 };
const SHAKE = { time: 0.24, height: 14, count: 4, decay: 1.6 };
/** Distance by which the content moves up to make room for a skill below it. */
const SKILL_OFFSET = 44;
/** Seconds for one turn of the rays behind the figure. */
const TURN_TIME = 40;

/**
 * Success screen after an upgrade: first the title, then the figure with its attributes, then the new star if there is
 * one. Timers lead from step to step, not the ends of animations, so the player can always close the screen.
 */
export abstract class GrownView<D = undefined> extends BasePanel<D> {
  override skinName = 'hero/prefabs/heroUpSectionSuccessView';
  override stays = 8;
  override darkAlpha = 0.78;
  override maskDuration = 0.2;
  override useDefaultAnimation = false;
  protected readonly sound: string = AudioConfig.UI_HeroUpSection;
  private readonly ui = this.parts({
    starEffect: Node,
    tweenGroup: Node,
    titleEffect: GameSpine,
    layoutGroup: Node,
    modelGroup: Node,
    heroDynamicModel: HeroDynamicModel,
    heroStarBig: HeroStarComponent,
    newStar: GameSprite,
    maskNode: Node,
    attrs: ListView,
    skills: Node,
    skillItem: SkillItemComponent,
    closeTips: Node,
  });
  private mayClose = false;
  private cardHeight = 0;

  override init(): void {
    this.cardHeight = this.ui.maskNode.height;
  }

  override addEvents(): void {
    this.hear(this.root, TouchType.TOUCH_END, () => this.mayClose && this.close());
  }

  override onClose(): void {
    this.stop();
    fightNews.hold(false);
  }

  private stop(): void {
    const { starEffect, modelGroup, maskNode, newStar, closeTips, tweenGroup } = this.ui;
    for (const node of [starEffect, modelGroup, maskNode, newStar.node, closeTips, tweenGroup])
      stopTweens(node);
  }

  protected present({ model, quality = 0, title, rows, stars = 0, skill = 0 }: Grown): void {
    const { ui } = this;
    AudioMgr.Ins.playSound(this.sound);
    this.stop();
    fightNews.hold(true);
    this.mayClose = false;
    ui.heroDynamicModel.qualityLevel = quality;
    ui.heroDynamicModel.model = model;
    ui.attrs.setData(rows);
    ui.heroStarBig.setData(stars);
    ui.skills.active = skill > 0;
    if (skill) ui.skillItem.data = { code: skill, unlock: true };
    ui.layoutGroup.y = skill ? SKILL_OFFSET : 0;
    ui.tweenGroup.setPosition(0, 0);
    ui.newStar.node.active = false;
    ui.maskNode.height = 0;
    for (const node of [ui.starEffect, ui.modelGroup, ui.skills, ui.closeTips]) node.opacity = 0;
    ui.titleEffect.source = `hero/ui/spine/${title}/${title}`;
    ui.titleEffect.play(title, false, true);
    tween(ui.tweenGroup)
      .delay(TITLE_TIME)
      .call(() => this.reveal(stars))
      .start();
  }

  private reveal(stars: number): void {
    const { starEffect, modelGroup, maskNode, skills } = this.ui;
    for (const node of [modelGroup, skills]) tween(node).to(FADE_TIME, { opacity: 255 }).start();
    tween(starEffect).to(CARD_TIME, { opacity: 115 }).start();
    tween(starEffect).by(TURN_TIME, { angle: 360 }).repeatForever().start();
    const opening = tween(maskNode).to(CARD_TIME, { height: this.cardHeight }, { easing: EaseType.OutQuad });
    if (stars) {
      opening.start();
      this.dropStar(stars);
    } else opening.call(() => this.allowClosing()).start();
  }

  /** Drops the newest star onto its place, then shakes the content. */
  private dropStar(stars: number): void {
    const { heroStarBig, newStar, tweenGroup } = this.ui;
    const place = heroStarBig.stars[GeneralConfig.getHeroStarInfo(stars).num - 1];
    const { node } = newStar;
    if (!place) {
      this.allowClosing();
      return;
    }
    place.node.opacity = 0;
    newStar.source = place.source;
    node.opacity = 0;
    tween(node)
      .delay(STAR_DROP.wait)
      .call(() => {
        node.active = true;
        node.position = tweenGroup.toLocal(place.node.toWorld({ x: 0, y: 0 }));
      })
      .set({ scale: STAR_DROP.scale })
      .to(STAR_DROP.fall, { scale: 1, opacity: 255 }, { easing: EaseType.InQuad })
      .call(() => {
        node.active = false;
        place.node.opacity = 255;
        UIUtils.shake(tweenGroup, SHAKE.time, SHAKE.height, SHAKE.count, SHAKE.decay);
        this.allowClosing();
      })
      .start();
  }

  private allowClosing(): void {
    this.mayClose = true;
    tween(this.ui.closeTips).to(0.2, { opacity: 255 }).start();
  }
}
