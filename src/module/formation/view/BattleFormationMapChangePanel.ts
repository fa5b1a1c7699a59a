import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { inOrder } from '#module/hero/heroOrder';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { isMixed } from '#rules/growth/teams';
import { i18n } from '#runtime/i18n';
import { BattleFormationModule } from '../BattleFormationModule';
import { freeLenders } from '../lenders';
import { HeroChoicePanel } from './HeroChoicePanel';

export interface MapChangeData {
  teamId: number;
  /** The hero who joins or leaves the team. */
  heroUuid: string;
  /** The place for a hero who joins. */
  pos?: number;
}

/**
 * Members of a numbered team can use the level and equipment of a hero in the main team. The player chooses that hero
 * here when a member joins. When one leaves, a successor can take over its place with that level and equipment.
 */
export class BattleFormationMapChangePanel extends HeroChoicePanel<MapChangeData> {
  override skinName = 'formation/prefabs/battleFormationMapChangePanel';
  private readonly buttons = this.parts({ okBtn: CommonButtonComponent, putDownBtn: CommonButtonComponent });

  protected get originUuid(): string {
    return this.params.heroUuid;
  }

  private get isNewcomer(): boolean {
    const { teamId, heroUuid } = this.params;
    return !(heroUuid in BattleFormationModule.Ins.getUuid2BattlePosMap(teamId));
  }

  override updateView(): void {
    super.updateView();
    const { okBtn, putDownBtn } = this.buttons;
    const { teamId, heroUuid, pos } = this.params;
    const { isNewcomer } = this;
    okBtn.string = i18n(isNewcomer ? '共鸣' : '替换');
    putDownBtn.string = i18n(isNewcomer ? '直接上阵' : '下阵');
    // A hero whose level and equipment another member uses can't join with its own.
    putDownBtn.node.active = !isNewcomer || !freeLenders(teamId, heroUuid, pos).isLent;
  }

  protected heroOf(uuid: string): Hero_GameDef_S2C | undefined {
    return HeroModule.Ins.getHero(uuid);
  }

  protected listCandidates(): Hero_GameDef_S2C[] {
    const { teamId, heroUuid, pos } = this.params;
    if (this.isNewcomer) return freeLenders(teamId, heroUuid, pos).heroes;
    const codes = BattleFormationModule.Ins.getMembers(teamId)
      .filter(({ uuid }) => uuid !== heroUuid)
      .map(({ uuid }) => this.heroOf(uuid)?.code ?? 0);
    return inOrder(HeroModule.Ins.heroList).filter(({ code }) => isMixed([...codes, code]));
  }

  protected override get question(): string {
    return this.isNewcomer ? i18n('选择一位英雄，获得其等级和装备') : '';
  }

  protected tipOf(origin: string, target: string): string {
    return this.isNewcomer
      ? i18n`${origin}获得${target}的等级和装备`
      : i18n`${target}接替${origin}的位置和共鸣`;
  }

  protected onOk(targetUuid: string): void {
    const { teamId, heroUuid } = this.params;
    const heroes = HeroModule.Ins;
    if (this.isNewcomer) heroes.dispatchEvent(EHeroEventType.TeamMapPutOn, heroUuid, targetUuid);
    else {
      const before = BattleFormationModule.Ins.getMainHero(teamId, heroUuid);
      heroes.dispatchEvent(EHeroEventType.TeamMapChangePutDown, heroUuid, before, targetUuid);
    }
  }

  protected onPutDown(): void {
    const event = this.isNewcomer ? EHeroEventType.NormalPutOn : EHeroEventType.NormalPutDown;
    HeroModule.Ins.dispatchEvent(event, this.params.heroUuid);
  }
}
