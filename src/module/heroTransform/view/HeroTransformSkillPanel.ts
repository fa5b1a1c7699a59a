import { readJson } from '#framework/runtime/readJson';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { HeroModule } from '#module/hero/HeroModule';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { transformRows } from '#rules/growth/transforms';
import type { Talents } from '../items/TalentRow';

export interface HeroTransformSkillData {
  /** One of the player's own … */
  heroUuid?: string;
  /** … or any other. */
  heroInfo?: Hero_GameDef_S2C;
}

/** The talents that a hero's transform offers. Those that he has taken are lit. */
export class HeroTransformSkillPanel extends BasePanel<HeroTransformSkillData> {
  override skinName = 'heroTransform/prefabs/heroTransformSkillPanel';
  private readonly ui = this.parts({ talents: ScrollerListComponent });

  override initRunData({ heroUuid = '', heroInfo }: HeroTransformSkillData): void {
    const hero = heroInfo ?? HeroModule.Ins.getHero(heroUuid);
    const taken = new Set([...(hero?.transformBuffList ?? [])].map(Number));
    this.ui.talents.dataProvider = transformRows(hero?.code ?? 0).flatMap(
      ({ transformLevel: level, talent }): Talents[] => {
        const skills = readJson(talent).map((code) => ({ code, unlock: taken.has(code) }));
        return skills.length ? [{ level, skills }] : [];
      },
    );
  }
}
