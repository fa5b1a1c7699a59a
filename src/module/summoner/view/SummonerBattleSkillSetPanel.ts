import { SummonerDestinyLO } from '#config/table/player';
import { SkillBaseLO } from '#config/table/skills';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { i18n } from '#runtime/i18n';
import type { KnownSkill } from '../items/SummonerSkillRow';
import { SummonerModule, SummonerModuleEventType } from '../SummonerModule';
import { SummonerUtils } from '../SummonerUtils';
import { summonerRequests } from '../summonerRequests';

/** Lets the player choose the skills that the summoner uses in fights. */
export class SummonerBattleSkillSetPanel extends BasePanel {
  override skinName = 'summoner/prefabs/summonerBattleSkillSetPanel';
  private readonly ui = this.parts({ skillList: ScrollerListComponent });

  override updateView(): void {
    const skills = [...knownSkills()].map(([skill, page]): KnownSkill => {
      const slot = SummonerModule.Ins.getSkillBattlePos(skill);
      return { skill, slot, onTap: () => this.choose(slot, page) };
    });
    this.ui.skillList.setData(skills, { keepPlace: true });
  }

  override addEvents(): void {
    this.hear(SummonerModule.Ins, SummonerModuleEventType.SummonerBattleSkillUpdate, this.updateView);
  }

  private choose(slot: number, page: number): void {
    const { destinySlot, SummonerBattleSkillMaxNum: slotCount } = SummonerModule.Ins;
    const slots = new Map(destinySlot);
    if (slot) slots.delete(slot);
    else {
      const freeSlot = Array.from({ length: slotCount }, (_, i) => i + 1).find((other) => !slots.get(other));
      if (!freeSlot) {
        PopMgr.Ins.show(i18n('出战招式已满'));
        return;
      }
      slots.set(freeSlot, page);
    }
    summonerRequests.arrangeSkills(slots);
  }
}

/** The best learned skill of each kind, with the page that taught it. */
function knownSkills(): Map<number, number> {
  const byKind = new Map<number, [skill: number, page: number]>();
  for (const { code } of SummonerDestinyLO.store.getValues()) {
    if (code > (SummonerModule.Ins.info?.destinyLevel ?? 0)) continue;
    const skill = SkillBaseLO.get(SummonerUtils.getDestinySkillCode(code));
    const best = SkillBaseLO.get(byKind.get(skill?.subType ?? 0)?.[0] ?? 0);
    if (skill && skill.level >= (best?.level ?? 0)) byKind.set(skill.subType, [skill.id, code]);
  }
  return new Map(byKind.values());
}
