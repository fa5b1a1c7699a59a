import { GeneralConfig } from '#core/constant/GeneralConfig';
import { nameOf } from '#engine/assets/paths';
import { Layout } from '#engine/layout/Layout';
import { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSpine } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import type { StarInfo } from '../item/BaseItemRenderData';

const NONE: readonly string[] = [];

/** A star level as a row of at most five stars; the picture changes with every five levels. */
export class HeroStarComponent extends BaseComponent {
  private readonly ui = this.parts({
    star0: GameSprite,
    star1: GameSprite,
    star2: GameSprite,
    star3: GameSprite,
    star4: GameSprite,
  });
  /** Animations over the stars, created on first use. */
  readonly effects: (GameSpine | undefined)[] = [];

  /** Undefined for a thing without stars. */
  set data(info: StarInfo | undefined) {
    this.setData(info?.starLevel ?? 0, info?.customStarImg, info?.customStarEffect);
  }

  setData(starLevel: number, pictures = NONE, effects = NONE): void {
    const { src, num } = GeneralConfig.getHeroStarInfo(starLevel);
    for (const [i, star] of this.stars.entries()) {
      star.node.active = i < num;
      if (i < num) star.source = pictures[i] ?? src;
      this.playEffect(i, (i < num && effects[i]) || '');
    }
  }

  /** The horizontal space between the stars. */
  setGap(spacing: number): void {
    const layout = this.getComponent(Layout);
    if (layout) layout.spacingX = spacing;
  }

  get stars(): GameSprite[] {
    return Object.values(this.ui);
  }

  private playEffect(i: number, path: string): void {
    if (!path && !this.effects[i]) return;
    this.effects[i] ??= this.stars[i].node.addChild(new Node('effect')).addComponent(GameSpine);
    const effect = this.effects[i];
    if (effect.source === path) return;
    effect.source = path;
    if (path) effect.play(nameOf(path), true);
  }
}
