import { GeneralConfig } from '#core/constant/GeneralConfig';
import { type Tween, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';
import type { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';

export interface HandBookStars {
  starLevel: number;
  /** Lets the star after these blink: it is there to be claimed. */
  isCanUpStar?: boolean;
}

const STAGE = 5;
/** Beyond it the places of the stars are dark. */
const BRIGHT = 20;
const BLINK = 0.5;
const NONE: readonly GameSprite[] = [];

/** Five places, and the stars on them. Each five stars have a picture of their own. */
export class HandBookStarComp extends BaseComponent {
  static settings: readonly string[] = ['stars', 'emptyStars'];

  stars: readonly GameSprite[] = NONE;
  emptyStars: readonly GameSprite[] = NONE;
  private blinking: { node: Node; motion: Tween<Node> } | undefined;

  set data({ starLevel, isCanUpStar = false }: HandBookStars) {
    this.stopTween();
    const place = starLevel > BRIGHT ? 'star/common_img_dxxhei' : 'star/common_img_xingxing3';
    for (const star of this.emptyStars) star.source = ResPathUtils.getCommonTexturePath(place);
    // A new five begins with its own first star.
    const begins = isCanUpStar && starLevel % STAGE === 0;
    const { src, num } = GeneralConfig.getHeroStarInfo(starLevel + (begins ? 1 : 0));
    for (const [i, star] of this.stars.entries()) {
      star.source = src;
      star.node.opacity = i < num ? 255 : 0;
    }
    if (isCanUpStar) this.blink(this.stars[begins ? 0 : num]?.node);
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
      .to(BLINK, { opacity: 0 })
      .to(BLINK, { opacity: 255 })
      .delay(BLINK)
      .repeatForever()
      .start();
    this.blinking = { node, motion };
  }
}
