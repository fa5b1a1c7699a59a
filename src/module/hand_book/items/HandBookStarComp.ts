import { GeneralConfig } from '#core/constant/GeneralConfig';
import { type Tween, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';
import type { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';

export interface HandBookStars {
  starLevel: number;
  /** Lets the next star blink, as its points can be claimed. */
  isCanUpStar?: boolean;
}

const STARS_PER_ROW = 5;
/** Highest star level with bright places for the missing stars. */
const MAX_BRIGHT_LEVEL = 20;
const BLINK_TIME = 0.5;
const NO_STARS: readonly GameSprite[] = [];

/** Row of five places for stars. After each five stars the row starts again with another picture. */
export class HandBookStarComp extends BaseComponent {
  static settings: readonly string[] = ['stars', 'emptyStars'];

  stars: readonly GameSprite[] = NO_STARS;
  emptyStars: readonly GameSprite[] = NO_STARS;
  private blinking: { node: Node; motion: Tween<Node> } | undefined;

  set data({ starLevel, isCanUpStar = false }: HandBookStars) {
    this.stopTween();
    const place = starLevel > MAX_BRIGHT_LEVEL ? 'star/common_img_dxxhei' : 'star/common_img_xingxing3';
    for (const star of this.emptyStars) star.source = ResPathUtils.getCommonTexturePath(place);
    // The first star of a new row already has the new picture.
    const startsRow = isCanUpStar && starLevel % STARS_PER_ROW === 0;
    const { src, num } = GeneralConfig.getHeroStarInfo(starLevel + (startsRow ? 1 : 0));
    for (const [i, star] of this.stars.entries()) {
      star.source = src;
      star.node.opacity = i < num ? 255 : 0;
    }
    if (isCanUpStar) this.blink(this.stars[startsRow ? 0 : num]?.node);
  }

  stopTween(): void {
    this.blinking?.motion.stop();
    if (this.blinking) this.blinking.node.opacity = 255;
    this.blinking = undefined;
  }

  override onDisable(): void {
    super.onDisable();
    this.stopTween();
  }

  private blink(node: Node | undefined): void {
    if (!node) return;
    node.opacity = 255;
    const motion = tween(node)
      .to(BLINK_TIME, { opacity: 0 })
      .to(BLINK_TIME, { opacity: 255 })
      .delay(BLINK_TIME)
      .repeatForever()
      .start();
    this.blinking = { node, motion };
  }
}
