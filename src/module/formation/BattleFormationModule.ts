import { type Ending, RequestGate } from '#extension/socket/RequestGate';
import { ifRefused, RequestWaiter } from '#extension/socket/RequestWaiter';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { HangUpModuleEventType } from '#module/hangup/HangUpModuleEventType';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { HeroEquipModule } from '#module/heroEquip/HeroEquipModule';
import { PlayerModule } from '#module/player/PlayerModule';
import type {
  GetBattleFormationInfoR_BattleFormation_S2C,
  Team_BattleFormation_S2C,
  TeamHero_BattleFormation_S2C,
} from '#proxy/proto/BattleFormationProto';
import type { Equip_GameDef_S2C, Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { BattleFormationProxy } from '#proxy/proxy/BattleFormationProxy';
import { lenderOf, NUMBERED_TEAMS } from '#rules/growth/teams';
import { BaseModule } from '#runtime/BaseModule';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import {
  type BattleFormationEvents,
  BattleFormationModuleEventType,
  type ChangeMark,
} from './BattleFormationModuleEventType';
import { BattleFormationUtil } from './BattleFormationUtil';
import { Successions } from './Successions';
import { runesWorn } from './teamGear';

export { BattleFormationModuleEventType };

type Hero = Hero_GameDef_S2C;

/** A member of a numbered team, as the client sends it to the server. */
export interface TeamMember {
  readonly uuid: string;
  readonly pos: number;
  /** The hero whose level and equipment the member uses; empty: its own. */
  readonly mapUuid: string;
  readonly heroArtifactUuid: string;
  readonly magicalUuid: string;
  /** Uuids of the member's runes by slot. */
  readonly runeUuids: Readonly<Record<number, string>>;
}

const { BattleFormationInfoUpdate, ModuleTeamInfoUpdate, ModifyBattleFormationTeamRResponse } =
  BattleFormationModuleEventType;

/** Store of the numbered teams, whose members have other gear there, and of the team that fights for each feature. */
@MVCRegister
export class BattleFormationModule extends BaseModule<BattleFormationEvents> {
  static get Ins(): BattleFormationModule {
    return single(BattleFormationModule);
  }

  readonly MainTeamId = 0;
  readonly maxBattleFormationNum = NUMBERED_TEAMS;
  /** For changes and renewals of the teams. Until they end, the known members may be out of date. */
  readonly gate = new RequestGate(ifRefused(() => this.refresh()));
  private readonly teams = new Map<number, Team_BattleFormation_S2C>();
  /** Numbers of the chosen teams by feature. */
  private teamOfFeature = new Map<number, number>();
  private hasAsked = false;
  private readonly successions = new Successions();

  override onLoad(): void {
    const proxy = BattleFormationProxy.Ins;
    proxy.listen('GetBattleFormationInfoR', (_, [reply]) => this.setInfo(reply));
    proxy.listen('ChooseBattleFormationTeamR', (_, [{ moduleTeams }]) => {
      this.teamOfFeature = new Map(moduleTeams);
      this.dispatchEvent(ModuleTeamInfoUpdate);
    });
    proxy.listen('ModifyBattleFormationTeamR', (_, [reply, args]) => {
      if (reply.team) this.teams.set(reply.team.teamId, reply.team);
      this.notifyChange();
      const mark = args.find((arg): arg is ChangeMark => typeof arg === 'object' && !isWaiter(arg)) ?? {};
      this.dispatchEvent(ModifyBattleFormationTeamRResponse, reply, mark);
    });
  }

  override onEnterGame(): void {
    this.hear(HeroModule.Ins, EHeroEventType.OnFormationHeroInfoUpdate, this.successions.onTeamChange);
    this.hear(HeroModule.Ins, EHeroEventType.HeroListUpdate, this.successions.onHeroes);
    this.hear(HangUpModule.Ins, HangUpModuleEventType.ChallengeInfoUpdate, () => {
      if (!this.hasAsked && BattleFormationUtil.isTeamUnlock(1)) this.refresh();
    });
  }

  override onUpdateData(): void {
    if (this.hasAsked) this.refresh();
  }

  override onExitGame(): void {
    this.teams.clear();
    this.teamOfFeature.clear();
    this.hasAsked = false;
    this.successions.clear();
  }

  /** Requests all numbered teams, whose heroes also change outside of them. */
  refresh(args: unknown[] = []): void {
    this.hasAsked = true;
    BattleFormationProxy.Ins.GetBattleFormationInfoRequest(args);
  }

  /**
   * Requests the numbered teams after a change that has made their known gear or levels outdated. They can't be changed
   * until the reply, as the server refuses gear by an outdated uuid.
   */
  renew(): void {
    // Lost requests are repeated automatically, but not those with a waiter.
    const onEnd: Ending = (failure) => failure?.reason === 'timeout' && this.refresh();
    this.gate.ask((args) => this.refresh(args), onEnd, 'renewal');
  }

  // --- the team that fights for a feature ---

  /** Number of the team that fights for a feature: the chosen one, or the main team if that has no members. */
  getTeamId(feature: number): number {
    const teamId = this.teamOfFeature.get(feature) ?? this.MainTeamId;
    return this.membersOf(teamId).length ? teamId : this.MainTeamId;
  }

  /** Requests another team for a feature. Screens show it when the server has confirmed it. */
  chooseTeam(moduleId: number, teamId: number): void {
    BattleFormationProxy.Ins.ChooseBattleFormationTeamRequest({ moduleId, teamId }, []);
  }

  /** The heroes who fight for a feature, by default those of the main team, in the order of their places. */
  getOnPosHerosInfo(feature = 0): Hero[] {
    const teamId = this.getTeamId(feature);
    if (teamId === this.MainTeamId) return HeroModule.Ins.teamHeroes;
    const heroes = this.membersOf(teamId).flatMap(({ hero }) => hero ?? []);
    return heroes.sort((a, b) => a.pos - b.pos);
  }

  // --- a team ---

  getUuid2BattlePosMap(teamId: number): Record<string, number> {
    if (teamId === this.MainTeamId) return HeroModule.Ins.getUuid2BattlePosMap();
    return Object.fromEntries(this.membersOf(teamId).map(({ uuid, pos }) => [uuid, pos]));
  }

  getFightCap(teamId: number): number {
    if (teamId === this.MainTeamId) return PlayerModule.Ins.playerInfo?.fightCap ?? 0;
    return this.teams.get(teamId)?.fightCap ?? 0;
  }

  /** A member's record, with the level and gear that it has in the team. */
  getTeamHero(teamId: number, heroUuid: string): Hero | undefined {
    if (teamId !== this.MainTeamId) return this.memberOf(teamId, heroUuid)?.hero;
    const hero = HeroModule.Ins.getHero(heroUuid);
    return hero?.pos ? hero : undefined;
  }

  /** Uuid of the hero whose level and equipment a member uses. */
  getMainHero(teamId: number, heroUuid: string): string {
    const member = this.memberOf(teamId, heroUuid);
    return member ? lenderOf(member) : heroUuid;
  }

  getTeamHeroMainEquips(teamId: number, heroUuid: string): Equip_GameDef_S2C[] {
    return HeroEquipModule.Ins.getHeroEquips(this.getMainHero(teamId, heroUuid));
  }

  getTeamHeroMainArtifactUuid(teamId: number, heroUuid: string): string | undefined {
    return this.memberOf(teamId, heroUuid)?.heroArtifactUuid || undefined;
  }

  getTeamHeroMainMagicalUuid(teamId: number, heroUuid: string): string | undefined {
    return this.memberOf(teamId, heroUuid)?.magicalUuid || undefined;
  }

  /** Uuids of a member's runes by slot. */
  getTeamHeroMainRuneUuids(teamId: number, heroUuid: string): Record<number, string> {
    return Object.fromEntries(this.memberOf(teamId, heroUuid)?.runeUuids ?? []);
  }

  /** The member who wears a magic artifact in a team; an empty uuid if there is none. */
  getTeamMagical(teamId: number, magicalUuid: string): { heroUuid: string } {
    const wearer = this.membersOf(teamId).find((member) => member.magicalUuid === magicalUuid);
    return { heroUuid: wearer?.uuid ?? '' };
  }

  /** Whether a member of any numbered team wears this toy or magic artifact there. */
  isTeamPiece(uuid: string): boolean {
    return [...this.teams.values()].some(({ heroList }) =>
      heroList.some((member) => member.heroArtifactUuid === uuid || member.magicalUuid === uuid),
    );
  }

  /** Uuids of the runes that the members of each team wear. */
  get runesByTeam(): string[][] {
    return [...this.teams.keys()].map((teamId) => runesWorn(this.getMembers(teamId)));
  }

  // --- changes of a team ---

  /** Copies of a team's members, to change them and pass them to `changeTeam`. */
  getMembers(teamId: number): TeamMember[] {
    return this.membersOf(teamId).map(
      ({ uuid, pos, mapUuid, heroArtifactUuid, magicalUuid, runeUuids }): TeamMember => {
        return {
          uuid,
          pos,
          mapUuid,
          heroArtifactUuid,
          magicalUuid,
          runeUuids: Object.fromEntries(runeUuids),
        };
      },
    );
  }

  /** Sends a team's new members. Calls `onFail` if that fails, or if another change is still pending. */
  changeTeam(
    teamId: number,
    heroList: readonly TeamMember[],
    mark: ChangeMark = {},
    onFail = () => {},
  ): void {
    if (this.gate.mustWait()) {
      onFail();
      return;
    }
    const message = { teamId, heroList: heroList as never };
    // With a key of its own, so that a renewal can be requested before the answer.
    this.gate.ask(
      (args) => BattleFormationProxy.Ins.ModifyBattleFormationTeamRequest(message, [...args, mark]),
      (failure) => failure && onFail(),
      'change',
    );
  }

  /** Gives a member a magic artifact and takes it from other members. Without one, the member's own is taken off. */
  teamHeroChangeMaigcal(teamId: number, heroUuid: string, magicalUuid = ''): void {
    this.changeGear(teamId, heroUuid, 'magicalUuid', magicalUuid);
  }

  teamHeroChangeArtifact(teamId: number, heroUuid: string, heroArtifactUuid = ''): void {
    this.changeGear(teamId, heroUuid, 'heroArtifactUuid', heroArtifactUuid);
  }

  teamHeroChangeRune(teamId: number, heroUuid: string, slot: number, runeUuid = ''): void {
    const { [slot]: _before, ...others } = this.getTeamHeroMainRuneUuids(teamId, heroUuid);
    this.changeMember(teamId, heroUuid, { runeUuids: runeUuid ? { ...others, [slot]: runeUuid } : others });
  }

  teamHeroPutDownAllRune(teamId: number, heroUuid: string): void {
    this.changeMember(teamId, heroUuid, { runeUuids: {} });
  }

  private changeGear(
    teamId: number,
    heroUuid: string,
    kind: 'magicalUuid' | 'heroArtifactUuid',
    uuid: string,
  ) {
    const team = this.getMembers(teamId).map((member) => {
      if (member.uuid === heroUuid) return { ...member, [kind]: uuid };
      return member[kind] === uuid ? { ...member, [kind]: '' } : member;
    });
    this.changeTeam(teamId, team);
  }

  private changeMember(teamId: number, heroUuid: string, change: Partial<TeamMember>): void {
    const team = this.getMembers(teamId);
    this.changeTeam(
      teamId,
      team.map((member) => (member.uuid === heroUuid ? { ...member, ...change } : member)),
    );
  }

  private membersOf(teamId: number): TeamHero_BattleFormation_S2C[] {
    return [...(this.teams.get(teamId)?.heroList ?? [])];
  }

  private memberOf(teamId: number, heroUuid: string): TeamHero_BattleFormation_S2C | undefined {
    return this.membersOf(teamId).find(({ uuid }) => uuid === heroUuid);
  }

  private setInfo({ moduleTeams, teams }: GetBattleFormationInfoR_BattleFormation_S2C): void {
    this.teamOfFeature = new Map(moduleTeams);
    this.teams.clear();
    for (const team of teams) this.teams.set(team.teamId, team);
    this.notifyChange();
  }

  private notifyChange(): void {
    this.dispatchEvent(BattleFormationInfoUpdate);
    HeroModule.Ins.dispatchEvent(EHeroEventType.GearUpdate);
    // A chosen team without members is replaced by the main team, so members matter here, too.
    this.dispatchEvent(ModuleTeamInfoUpdate);
  }
}

const isWaiter = (arg: unknown): boolean => arg instanceof RequestWaiter;
