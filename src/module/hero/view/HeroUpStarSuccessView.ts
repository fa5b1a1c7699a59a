import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';
import { loaderOf } from '../loaderOf';
import { GrownView, STAR_TITLE } from './GrownView';
import { valuesOf } from './heroValues';

export interface GrownHeroData {
  oldHero: Hero_GameDef_S2C;
  newHero: Hero_GameDef_S2C;
}

/** Success screen after a hero has gained a star. */
export class HeroUpStarSuccessView extends GrownView<GrownHeroData> {
  override initRunData({ oldHero, newHero }: GrownHeroData): void {
    const stars = {
      name: i18n('星级：'),
      leftAttr: oldHero.starLevel,
      rightAttr: newHero.starLevel,
      showBackground: true,
    };
    this.present({
      model: loaderOf(newHero)?.model ?? '',
      title: STAR_TITLE,
      rows: [stars, ...valuesOf(oldHero, newHero)],
      stars: newHero.starLevel,
    });
  }
}
