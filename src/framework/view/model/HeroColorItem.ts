import { HERO_QUALITY_CONFIG } from '#core/constant/display';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';

/** Shows the badge of a hero's quality, or nothing for qualities without a badge. */
export class HeroColorItem extends BaseComponent {
  static settings: readonly string[] = ['quality'];
  static requires = () => GameSprite;

  private shown = 0;

  get quality(): number {
    return this.shown;
  }
  set quality(value: number) {
    this.shown = value;
    const badge = HERO_QUALITY_CONFIG[value]?.icon ?? '';
    this.node.getComponent(GameSprite)!.source = badge;
    // Without a badge the node is inactive, so that it takes no space in a row.
    this.node.active = badge !== '';
  }
}
