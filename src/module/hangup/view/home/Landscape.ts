import { tween } from '#engine/motion/Tween';
import { copyNode } from '#engine/prefab/copyNode';
import type { Node } from '#engine/scene/Node';
import { GameSprite } from '#extension/game/GameSprite';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { MomentMgr } from '#framework/view/MomentMgr';
import { clock } from '#runtime/Clock';
import { HangUpModule } from '../../HangUpModule';
import { HangUpModuleEventType } from '../../HangUpModuleEventType';
import { landPicture, rememberLand } from '../../landPicture';
import { HomePart } from './HomePart';

/** Seconds in which one land turns into the next. */
const FADE_TIME = 0.9;
/** Milliseconds between two looks at the celebration, and the number of looks before the land changes without it. */
const LOOK_INTERVAL = 200;
const MAX_LOOKS = 15;

/**
 * The land behind the adventure: that of the player's chapter. The next one comes while the celebration at the chapter's
 * end covers the field.
 */
export class Landscape extends HomePart {
  private readonly ui = this.parts({ backdrop: GameSprite });
  /** Of the battle, which brings its own picture of the land and a second one that shows while it scrolls. */
  private ground: Node | undefined;
  /** Covers the ground with the land before, and fades. */
  private before: Node | undefined;
  private picture = '';
  private loading = 0;
  private timer = 0;

  override addEvents(): void {
    this.hear(HangUpModule.Ins, HangUpModuleEventType.ChallengeInfoUpdate, this.follow);
    // Nobody has seen the land since the screen was closed.
    this.picture = landPicture(this.stage);
    this.paint();
  }

  override removeEvents(): void {
    this.stop();
  }

  /** The battle's nodes have come. */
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
    const done = () => {
      this.loading = 0;
      this.change(MAX_LOOKS);
    };
    this.loading = ResourceManager.sInstance.loadSpriteFrame(next, done) ?? 0;
  }

  private change(looks: number): void {
    const { isBusy, isShowing } = MomentMgr.Ins;
    if (isBusy && !isShowing && looks > 0) {
      this.timer = clock.after(LOOK_INTERVAL, () => this.change(looks - 1));
      return;
    }
    this.timer = 0;
    this.cover();
    this.paint();
  }

  /** Leaves a copy of the old land above the ground, which then fades. */
  private cover(): void {
    const { ground } = this;
    if (!ground?.parent) return;
    const before = copyNode(ground);
    before.name = 'landBefore';
    ground.parent.addChild(before);
    for (const second of before.children) second.active = true;
    this.before = before;
    tween(before)
      .to(FADE_TIME, { opacity: 0 }, { easing: 'InOutSine' })
      .call(() => this.uncover())
      .start();
  }

  private uncover(): void {
    this.before?.destroy();
    this.before = undefined;
  }

  private paint(): void {
    const { ground, picture } = this;
    this.ui.backdrop.source = picture;
    const second = ground?.find('img_bg_2');
    for (const node of [ground, second]) {
      const sprite = node?.getComponent(GameSprite);
      if (sprite) sprite.source = picture;
    }
    // A hidden one would keep the old picture in memory. The next battle hides it again.
    if (second) second.active = true;
    rememberLand(this.stage);
  }

  private stop(): void {
    if (this.loading) ResourceManager.sInstance.stopLoad(this.loading);
    clock.cancel(this.timer);
    this.loading = 0;
    this.timer = 0;
    this.uncover();
  }
}
