import { i18n } from '#runtime/i18n';
import { HeroUtils } from '../HeroUtils';
import { loaderOf } from '../loaderOf';
import { GrownView, SECTION_TITLE } from './GrownView';
import type { GrownHeroData } from './HeroUpStarSuccessView';
import { valuesOf } from './heroValues';

/** Success screen after a hero has reached the next section. */
export class HeroUpSectionSuccessView extends GrownView<GrownHeroData> {
  override initRunData({ oldHero, newHero }: GrownHeroData): void {
    const [leftAttr, rightAttr] = [oldHero, newHero].map((hero) => HeroUtils.getHeroMaxLevel(hero));
    this.present({
      model: loaderOf(newHero)?.model ?? '',
      title: SECTION_TITLE,
      rows: [{ name: i18n('等级上限：'), leftAttr, rightAttr }, ...valuesOf(oldHero, newHero)],
      skill: HeroUtils.getHeroActiveSkillBySecLevel(oldHero.code, newHero.sectionLevel),
    });
  }
}
