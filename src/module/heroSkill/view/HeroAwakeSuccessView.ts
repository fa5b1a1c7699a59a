import { attributeChange } from '#component/attr/attributeChange';
import type { HeroUpgradeAttrData } from '#component/attr/HeroUpgradeAttrItem';
import type { SkillItemData } from '#component/attr/SkillItemComponent';
import type { Pair } from '#config/column/columns';
import { HeroLO } from '#config/table/heroes';
import { HeroModule } from '#module/hero/HeroModule';
import { HeroSkillAwakeComp, type HeroSkillAwakeData } from '#module/hero/items/HeroSkillAwakeComp';
import { loaderOf } from '#module/hero/loaderOf';
import { GrownView } from '#module/hero/view/GrownView';
import { awakeningOf } from '#rules/growth/heroStars';
import { readJson } from '#runtime/readJson';

export interface HeroAwakeSuccessData {
  heroUUid: string;
  /** The skill before and after. */
  oldSkill: SkillItemData;
  newSkill: HeroSkillAwakeData;
  /** Number of the awakening that was reached. */
  curAwakeLevel: number;
}

const AWAKE_TITLE = 'ui_jinengjuexing_01';

/** Shown after a hero's awakening: the new skill and the gains. */
export class HeroAwakeSuccessView extends GrownView<HeroAwakeSuccessData> {
  override skinName = 'hero/prefabs/heroAwakeSuccessView';
  private readonly awakened = this.parts({ heroSkillAwakeItem: HeroSkillAwakeComp });

  override initRunData({ heroUUid, oldSkill, newSkill, curAwakeLevel }: HeroAwakeSuccessData): void {
    const hero = HeroModule.Ins.getHero(heroUUid);
    if (!hero) return;
    this.present({
      model: loaderOf(hero)?.model ?? '',
      title: AWAKE_TITLE,
      rows: gainsOf(HeroLO.get(hero.code)?.subType ?? 0, curAwakeLevel),
      skill: oldSkill.code,
    });
    this.awakened.heroSkillAwakeItem.data = newSkill;
  }
}

/** Attributes gained by awakenings, before and after this one. */
function gainsOf(kind: number, awakening: number): HeroUpgradeAttrData[] {
  const pairsOf = (step: number) => readJson<readonly Pair[]>(awakeningOf(kind, step)?.attr);
  const before = pairsOf(awakening - 1);
  return pairsOf(awakening).map(([type, value], i) => attributeChange(type, before[i]?.[1] ?? 0, value));
}
