import { SkillBaseLO } from '#config/table/skills';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { CommonModule } from '#module/common/CommonModule';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { transformRows } from '#rules/growth/transforms';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { HeroTransformModule, talentsFor } from '../HeroTransformModule';
import type { Talents } from '../items/TalentRow';

export interface HeroTransformSkillData {
  /** Uuid of one of the player's heroes. */
  heroUuid?: string;
  /** Record of another player's hero, in place of the uuid. */
  heroInfo?: Hero_GameDef_S2C;
}

/** The talents of all transform levels of a hero. Chosen ones are highlighted, and the next one can be chosen. */
export class HeroTransformSkillPanel extends BasePanel<HeroTransformSkillData> {
  override skinName = 'heroTransform/prefabs/heroTransformSkillPanel';
  private readonly ui = this.parts({ talents: ScrollerListComponent });
  private params: HeroTransformSkillData = {};

  override initRunData(params: HeroTransformSkillData): void {
    this.params = params;
    this.ui.talents.setData(this.rows());
  }

  override addEvents(): void {
    this.hear(HeroModule.Ins, EHeroEventType.HeroListUpdate, () =>
      this.ui.talents.setData(this.rows(), { keepPlace: true }),
    );
  }

  private rows(): Talents[] {
    const { heroUuid = '', heroInfo } = this.params;
    const hero = heroInfo ?? HeroModule.Ins.getHero(heroUuid);
    const taken = new Set(hero?.transformBuffList);
    const due = hero && !heroInfo ? talentsFor(hero) : [];
    return transformRows(hero?.code ?? 0).flatMap(({ transformLevel: level, talent }): Talents[] => {
      const offered = readJson(talent);
      const isDue = offered.length > 0 && offered.every((code) => due.includes(code));
      const skills = offered.map((code) => ({ code, unlock: isDue || taken.has(code) }));
      if (!skills.length) return [];
      return [isDue ? { level, skills, onChoose: (code) => this.choose(heroUuid, code) } : { level, skills }];
    });
  }

  /** Asks for confirmation, as the choice is final. The answer to an earlier choice may arrive while the dialog is open. */
  private choose(heroUuid: string, code: number): void {
    const { name = '', desc = '' } = SkillBaseLO.get(code) ?? {};
    CommonModule.Ins.showCommonTip({
      commonTips: i18n('选择天赋“${0}”吗？\n${1}', name, desc),
      onConfirm: () => {
        const hero = HeroModule.Ins.getHero(heroUuid);
        if (hero && talentsFor(hero).includes(code)) HeroTransformModule.Ins.choose(heroUuid, code);
      },
    });
  }
}
