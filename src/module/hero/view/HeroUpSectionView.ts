import { attributeChange } from '#component/attr/attributeChange';
import type { HeroUpgradeAttrData } from '#component/attr/HeroUpgradeAttrItem';
import type { Pair } from '#config/column/columns';
import { HeroSectionLO } from '#config/table/heroes';
import type { Ending } from '#extension/socket/RequestGate';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { AttrForm } from '#proxy/proto/BattleProto';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { Costs } from '#rules/growth/costs';
import { kindOf } from '#rules/growth/teams';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { EHeroEventType, HeroModule } from '../HeroModule';
import { HeroUtils } from '../HeroUtils';
import { heroRequests } from '../heroRequests';
import { HeroUpSectionSuccessView } from '../views';
import { MAIN_ATTRIBUTES } from './heroValues';
import { SectionPanel } from './SectionPanel';

type Hero = Hero_GameDef_S2C;

/** Bonuses are stored in ten-thousandths. */
const BONUS_SCALE = 10000;

/** Panel for a hero's next section, with its gains and price. */
export class HeroUpSectionView extends SectionPanel<readonly { heroPB: Hero }[] | undefined> {
  protected readonly successView = HeroUpSectionSuccessView;
  private hero: Hero | undefined;

  override initRunData(data: readonly { heroPB: Hero }[] | undefined): void {
    const hero = data?.[0]?.heroPB ?? this.hero;
    // The hero may have been upgraded since the tap.
    this.hero = HeroModule.Ins.getHero(hero?.uuid ?? '') ?? hero;
  }

  override addEvents(): void {
    super.addEvents();
    this.hear(HeroModule.Ins, EHeroEventType.HeroListUpdate, this.onHeroes);
  }

  override updateView(): void {
    const { hero } = this;
    if (!hero || !this.isDue) {
      this.close(false);
      return;
    }
    const { code, sectionLevel } = hero;
    HeroModule.Ins.addUpSectionViewShowedHero(kindOf(code));
    const skill = HeroUtils.getHeroActiveSkillBySecLevel(code, sectionLevel + 1);
    this.draw(i18n('英雄升阶'), rowsOf(hero), skill);
  }

  /** Closes the panel when the hero has reached the section though the answer was lost. */
  private onHeroes(): void {
    const { hero } = this;
    if (!hero || heroRequests.upgradeGate.asked.has(hero.uuid)) return;
    if (HeroModule.Ins.getHero(hero.uuid)?.sectionLevel !== hero.sectionLevel) this.close();
  }

  protected get subject(): string {
    return this.hero?.uuid ?? '';
  }

  protected get cost(): Costs {
    return HeroUtils.getHeroUpSectionCost(this.hero?.sectionLevel ?? 0);
  }

  protected get isDue(): boolean {
    return this.hero !== undefined && HeroUtils.isUpSectionLevel(this.hero);
  }

  protected override get obstacle(): string {
    const mayRise = !this.hero || HeroUtils.checkCanUpSectionWithMaster(this.hero);
    return mayRise ? '' : i18n('英雄阶数不能高于主公阶数');
  }

  protected ask(end: Ending): void {
    heroRequests.sectionUp(this.subject, end);
  }

  protected celebrate(): void {
    const { hero: oldHero } = this;
    const newHero = oldHero && HeroModule.Ins.getHero(oldHero.uuid);
    if (newHero) UIMgr.Ins.open(HeroUpSectionSuccessView, UILayerType.View, { oldHero, newHero });
  }
}

function rowsOf({ code, sectionLevel: section, attr }: Hero): HeroUpgradeAttrData[] {
  const bonuses = new Map(readJson<readonly Pair[]>(HeroSectionLO.get(section + 1)?.attr));
  const caps = [section, section + 1].map((each) => HeroUtils.getHeroMaxLevel(code, each));
  return [
    { name: i18n('品阶：'), leftAttr: section, rightAttr: section + 1, showBackground: true },
    { name: i18n('等级上限：'), leftAttr: caps[0], rightAttr: caps[1] },
    ...MAIN_ATTRIBUTES.map((type): HeroUpgradeAttrData => {
      const value = attr.getValue(type) ?? 0;
      const factor = 1 + (bonuses.get(type + AttrForm.Bonus) ?? 0) / BONUS_SCALE;
      const row = attributeChange(type, value, Math.round(value * factor));
      return { ...row, showBackground: type % 2 === 1, formatValue: true };
    }),
  ];
}
