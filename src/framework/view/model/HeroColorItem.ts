import { HERO_QUALITY_CONFIG } from '#core/constant/display';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';

/** The badge of a hero's quality. Qualities without a badge show nothing. */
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
    // In a row it takes no room for nothing.
    this.node.active = badge !== '';
  }
}
