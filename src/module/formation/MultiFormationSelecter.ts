import type { FormationState, Wish } from '#component/hero/HeroFormationChangePosItemComp';
import { HeroPutDownType, HeroPutOnType, type PutDown, type PutOn } from '#component/hero/putOnAndDown';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { inOrder } from '#module/hero/heroOrder';
import { BattleFormationProxyCallEnum as Source } from '#proxy/proto/BattleFormationProto';
import { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { firstFreePlace, lenderOf } from '#rules/growth/teams';
import { BattleFormationModule, type TeamMember } from './BattleFormationModule';
import type { ChangeMark } from './BattleFormationModuleEventType';
import { mayJoin, ofProfession } from './candidates';
import type { IFormationSelecter } from './IFormationSelecter';
import { freeLenders } from './lenders';
import { gearOf } from './teamGear';
import { BattleFormationHeroPanel, BattleFormationMapChangePanel } from './views';

/** Rules and changes of a numbered team, whose members can use the level and equipment of heroes in the main team. */
export class MultiFormationSelecter implements IFormationSelecter {
  readonly gate = BattleFormationModule.Ins.gate;

  constructor(readonly teamId: number) {}

  private get members(): TeamMember[] {
    return BattleFormationModule.Ins.getMembers(this.teamId);
  }

  getUuid2PosMap(): Record<string, number> {
    return BattleFormationModule.Ins.getUuid2BattlePosMap(this.teamId);
  }

  /** Members of this team come first, in the order of their places. */
  getHeroShowLists(profession: number): Hero_GameDef_S2C[] {
    const places = this.getUuid2PosMap();
    const heroes = HeroModule.Ins.heroList.map((hero) => {
      const inTeam = BattleFormationModule.Ins.getTeamHero(this.teamId, hero.uuid);
      return inTeam ?? Object.assign(new Hero_GameDef_S2C(), hero, { pos: places[hero.uuid] ?? 0 });
    });
    return ofProfession(inOrder(heroes), profession);
  }

  getHeroInfoFunc(uuid: string): Hero_GameDef_S2C | undefined {
    return BattleFormationModule.Ins.getTeamHero(this.teamId, uuid) ?? HeroModule.Ins.getHero(uuid);
  }

  getFightCap(): string {
    return NumberFormatUtils.formatNumStyle1(BattleFormationModule.Ins.getFightCap(this.teamId));
  }

  onTeamItemClick(): void {
    BattleFormationModule.Ins.refresh();
  }

  /** Leaves room for the tip above the list. */
  getHeroListTopWidget(): number {
    return 40;
  }

  isLongClickTipsShow(): boolean {
    return true;
  }

  needLongClickTips(uuid: string): boolean {
    return uuid in this.getUuid2PosMap();
  }

  onLongClick(heroUuid: string): void {
    const { teamId } = this;
    if (BattleFormationModule.Ins.getTeamHero(teamId, heroUuid)) {
      UIMgr.Ins.open(BattleFormationHeroPanel, UILayerType.View, { teamId, heroUuid });
    }
  }

  /** Asks whose level and equipment the hero should use, if there are better ones or another member uses the hero's. */
  tryPutOnHero(wish: Wish): void {
    const { uuid, pos } = wish;
    if (!mayJoin(wish, this.getUuid2PosMap())) return;
    const level = HeroModule.Ins.getHero(uuid)?.level ?? 0;
    const { heroes, isLent } = freeLenders(this.teamId, uuid, pos);
    if (isLent || heroes.some((hero) => hero.level > level)) {
      const data = { teamId: this.teamId, heroUuid: uuid, pos };
      UIMgr.Ins.open(BattleFormationMapChangePanel, UILayerType.View, data);
    } else HeroModule.Ins.dispatchEvent(EHeroEventType.NormalPutOn, uuid);
  }

  /** If the member uses another hero's level and equipment, the player can choose a successor who takes them over. */
  tryPutDownHero(uuid: string): void {
    const member = this.members.find((each) => each.uuid === uuid);
    if (member?.mapUuid) {
      const data = { teamId: this.teamId, heroUuid: uuid };
      UIMgr.Ins.open(BattleFormationMapChangePanel, UILayerType.View, data);
    } else HeroModule.Ins.dispatchEvent(EHeroEventType.NormalPutDown, uuid);
  }

  /** The hero joins with its own level and equipment, unless another member uses them. */
  putOnUnseen(wish: Wish): void {
    const places = this.getUuid2PosMap();
    const { uuid, pos = firstFreePlace(Object.values(places)) } = wish;
    if (!pos || this.isAsking || !mayJoin(wish, places) || freeLenders(this.teamId, uuid, pos).isLent) return;
    this.onHeroPutOn(uuid, { formation: places }, { uuid, type: HeroPutOnType.Normal, pos });
  }

  putDownUnseen(uuid: string): void {
    if (!this.isAsking) this.onHeroPutDown(uuid, { uuid, type: HeroPutDownType.Normal });
  }

  /** Whether the player is choosing a level for another hero. A change of the team could take away what is offered. */
  private get isAsking(): boolean {
    return UIMgr.Ins.isOpen(BattleFormationMapChangePanel);
  }

  onHeroPutOn(
    uuid: string,
    _state: FormationState,
    { type, pos, mapUuid = '' }: PutOn & { pos: number },
  ): void {
    const others = this.members.filter((member) => member.pos !== pos);
    const newcomer = { uuid, pos, mapUuid };
    const gear = gearOf(lenderOf(newcomer), others);
    this.change([...others, { ...newcomer, ...gear }], type === HeroPutOnType.MapPutOn && Source.MapPutOn);
  }

  onHeroPutDown(uuid: string, { type, replaceHeroUuid }: PutDown): void {
    const isPassedOn = type === HeroPutDownType.MapPutDown && replaceHeroUuid;
    if (isPassedOn) {
      const team = this.members.map((each) => {
        if (each.uuid !== uuid) return each;
        // The successor may be the very hero whose level the member has used.
        const mapUuid = each.mapUuid === replaceHeroUuid ? '' : each.mapUuid;
        return { ...each, uuid: replaceHeroUuid, mapUuid };
      });
      this.change(team, Source.MapPutDown);
    } else this.change(this.members.filter((member) => member.uuid !== uuid));
  }

  onHeroSwap(_first: number, _second: number, { formation }: FormationState): void {
    this.change(this.members.map((member) => ({ ...member, pos: formation[member.uuid] ?? member.pos })));
  }

  private change(team: readonly TeamMember[], source?: Source | false): void {
    const mark: ChangeMark = source ? { source } : {};
    const resetEditor = () => HeroModule.Ins.dispatchEvent(EHeroEventType.RefreshFormationViewModel);
    BattleFormationModule.Ins.changeTeam(this.teamId, team, mark, resetEditor);
  }
}
