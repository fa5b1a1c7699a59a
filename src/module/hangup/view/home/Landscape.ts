import { SpriteFrame } from '#engine/assets/SpriteFrame';
import { tween } from '#engine/motion/Tween';
import { copyNode } from '#engine/prefab/copyNode';
import type { Node } from '#engine/scene/Node';
import { GameSprite } from '#extension/game/GameSprite';
import { AssetSlot } from '#extension/resources/AssetSlot';
import { MomentMgr } from '#framework/view/MomentMgr';
import { HangUpModule } from '../../HangUpModule';
import { HangUpModuleEventType } from '../../HangUpModuleEventType';
import { landPicture, rememberLand } from '../../landPicture';
import { HomePart } from './HomePart';

/** Seconds for fading from one background to the next. */
const FADE_TIME = 0.9;
/** Seconds between two checks whether the celebration has begun. */
const CHECK_INTERVAL = 0.2;
/** Number of checks after which the background changes without a celebration. */
const MAX_CHECKS = 15;

/**
 * Background of the adventure, which depends on the player's chapter. It changes while the celebration at the end of a
 * chapter covers the battlefield.
 */
export class Landscape extends HomePart {
  private readonly ui = this.parts({ backdrop: GameSprite });
  /** The battle's own background. Its child `img_bg_2` is a second copy for scrolling. */
  private ground: Node | undefined;
  /** Copy of the previous background, which fades out above the new one. */
  private previous: Node | undefined;
  private picture = '';
  /** The next background, loaded before the present one fades out. */
  private readonly next = new AssetSlot<SpriteFrame>();

  override addEvents(): void {
    this.hear(HangUpModule.Ins, HangUpModuleEventType.ChallengeInfoUpdate, this.follow);
    // No fade, as the screen was closed.
    this.picture = landPicture(this.stage);
    this.paint();
  }

  override removeEvents(): void {
    this.stop();
  }

  /** Takes over the background among the battle's nodes. */
  take(field: Node): void {
    this.ground = field.find('img_bg_1');
    this.paint();
  }

  private get stage(): number {
    return HangUpModule.Ins.challengeInfo?.sectionId ?? 1;
  }

  private follow(): void {
    const next = landPicture(this.stage);
    if (next === this.picture) return;
    this.stop();
    this.picture = next;
    this.next.load(next, SpriteFrame, () => this.change(MAX_CHECKS));
  }

  private change(checksLeft: number): void {
    const { isBusy, isShowing } = MomentMgr.Ins;
    if (isBusy && !isShowing && checksLeft > 0) {
      this.timers.after(CHECK_INTERVAL, () => this.change(checksLeft - 1));
      return;
    }
    this.cover();
    this.paint();
  }

  /** Covers the background with a copy of itself, which fades out after the change. */
  private cover(): void {
    const { ground } = this;
    if (!ground?.parent) return;
    const previous = copyNode(ground);
    previous.name = 'landBefore';
    ground.parent.addChild(previous);
    for (const second of previous.children) second.active = true;
    this.previous = previous;
    tween(previous)
      .to(FADE_TIME, { opacity: 0 }, { easing: 'InOutSine' })
      .call(() => this.uncover())
      .start();
  }

  private uncover(): void {
    this.previous?.destroy();
    this.previous = undefined;
  }

  private paint(): void {
    const { ground, picture } = this;
    this.ui.backdrop.source = picture;
    const second = ground?.find('img_bg_2');
    for (const node of [ground, second]) {
      const sprite = node?.getComponent(GameSprite);
      if (sprite) sprite.source = picture;
    }
    // An inactive sprite would keep the old picture in memory. The next battle hides it again.
    if (second) second.active = true;
    rememberLand(this.stage);
  }

  private stop(): void {
    this.next.clear();
    this.timers.end();
    this.uncover();
  }
}
