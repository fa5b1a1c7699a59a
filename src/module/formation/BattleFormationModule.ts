import { RequestGate } from '#extension/socket/RequestGate';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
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

export { BattleFormationModuleEventType };

type Hero = Hero_GameDef_S2C;

/** A member as the player sets it up. */
export interface TeamMember {
  readonly uuid: string;
  readonly pos: number;
  /** Whose level and equipment it has; empty: its own. */
  readonly mapUuid: string;
  readonly heroArtifactUuid: string;
  readonly magicalUuid: string;
  /** By slot. */
  readonly runeUuids: Readonly<Record<number, string>>;
}

const { BattleFormationInfoUpdate, ModuleTeamInfoUpdate, ModifyBattleFormationTeamRResponse } =
  BattleFormationModuleEventType;

/** The numbered teams, whose heroes have gear of their own there, and which team fights where. */
@MVCRegister
export class BattleFormationModule extends BaseModule<BattleFormationEvents> {
  static get Ins(): BattleFormationModule {
    return single(BattleFormationModule);
  }

  readonly MainTeamId = 0;
  readonly maxBattleFormationNum = NUMBERED_TEAMS;
  private readonly teams = new Map<number, Team_BattleFormation_S2C>();
  /** Feature to team. */
  private chosen = new Map<number, number>();
  private hasAsked = false;
  private readonly changes = new RequestGate(({ reason }) => {
    // Something that the team relied on is gone, or the server may have changed the team all the same.
    if (reason === 'refused' || reason === 'timeout') this.refresh();
  });
  private readonly successions = new Successions();

  override onLoad(): void {
    const proxy = BattleFormationProxy.Ins;
    proxy.listen('GetBattleFormationInfoR', (_, [reply]) => this.setInfo(reply));
    proxy.listen('ChooseBattleFormationTeamR', (_, [{ moduleTeams }]) => {
      this.chosen = new Map(moduleTeams);
      this.dispatchEvent(ModuleTeamInfoUpdate);
    });
    proxy.listen('ModifyBattleFormationTeamR', (_, [reply, args]) => {
      if (reply.team) this.teams.set(reply.team.teamId, reply.team);
      this.tell();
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
    this.chosen.clear();
    this.hasAsked = false;
    this.successions.clear();
  }

  /** Heroes grow and change their gear outside of the teams, too. */
  refresh(): void {
    this.hasAsked = true;
    const askAgain = () => {
      this.hasAsked = false;
    };
    BattleFormationProxy.Ins.GetBattleFormationInfoRequest([new RequestWaiter(undefined, askAgain)]);
  }

  // --- who fights where ---

  /** The team that fights for a feature: the chosen one, or the main team while nobody belongs to that. */
  getTeamId(feature: number): number {
    const teamId = this.chosen.get(feature) ?? this.MainTeamId;
    return this.membersOf(teamId).length ? teamId : this.MainTeamId;
  }

  /** The new choice shows when it is confirmed. */
  chooseTeam(moduleId: number, teamId: number): void {
    const waiter = new RequestWaiter(undefined, ({ reason }) => {
      if (reason === 'timeout') this.refresh();
    });
    BattleFormationProxy.Ins.ChooseBattleFormationTeamRequest({ moduleId, teamId }, [waiter]);
  }

  /** Who fights for a feature, by default in the main team, in the order of their places. */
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
    if (teamId === this.MainTeamId) return Number(PlayerModule.Ins.playerInfo?.fightCap ?? 0);
    return Number(this.teams.get(teamId)?.fightCap ?? 0);
  }

  /** As the team holds him: with the level and gear that he has there. */
  getTeamHero(teamId: number, heroUuid: string): Hero | undefined {
    if (teamId !== this.MainTeamId) return this.memberOf(teamId, heroUuid)?.hero;
    const hero = HeroModule.Ins.getHero(heroUuid);
    return hero?.pos ? hero : undefined;
  }

  /** Whose level and equipment he has there. */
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

  /** By slot. */
  getTeamHeroMainRuneUuids(teamId: number, heroUuid: string): Record<number, string> {
    return Object.fromEntries(this.memberOf(teamId, heroUuid)?.runeUuids ?? []);
  }

  /** Who wears a magic artifact there. */
  getTeamMagical(teamId: number, magicalUuid: string): { heroUuid: string } {
    const wearer = this.membersOf(teamId).find((member) => member.magicalUuid === magicalUuid);
    return { heroUuid: wearer?.uuid ?? '' };
  }

  /** A toy or magic artifact that somebody has in one of the numbered teams, whoever wears it otherwise. */
  isTeamPiece(uuid: string): boolean {
    return [...this.teams.values()].some(({ heroList }) =>
      heroList.some((member) => member.heroArtifactUuid === uuid || member.magicalUuid === uuid),
    );
  }

  // --- changing it ---

  /** Everybody, to be changed and handed back. */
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

  /** One change at a time; `onFail` hears of one that has not come about. */
  changeTeam(
    teamId: number,
    heroList: readonly TeamMember[],
    mark: ChangeMark = {},
    onFail = () => {},
  ): void {
    if (this.changes.isBusy) {
      onFail();
      return;
    }
    const message = { teamId, heroList: heroList as never };
    this.changes.ask(
      (args) => BattleFormationProxy.Ins.ModifyBattleFormationTeamRequest(message, [...args, mark]),
      (failure) => failure && onFail(),
    );
  }

  /** Each piece serves one hero of a team. Without a piece, what he wears comes off. */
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
    const wearer = this.memberOf(teamId, heroUuid)?.uuid;
    const team = this.getMembers(teamId).map((member) => {
      if (member.uuid === wearer) return { ...member, [kind]: uuid };
      return member[kind] === uuid ? { ...member, [kind]: '' } : member;
    });
    this.changeTeam(teamId, team);
  }

  private changeMember(teamId: number, heroUuid: string, change: Partial<TeamMember>): void {
    const wearer = this.memberOf(teamId, heroUuid)?.uuid;
    const team = this.getMembers(teamId);
    this.changeTeam(
      teamId,
      team.map((member) => (member.uuid === wearer ? { ...member, ...change } : member)),
    );
  }

  private membersOf(teamId: number): TeamHero_BattleFormation_S2C[] {
    return [...(this.teams.get(teamId)?.heroList ?? [])];
  }

  /** Also by the one whose level and equipment he has: nobody else of the team has them. */
  private memberOf(teamId: number, heroUuid: string): TeamHero_BattleFormation_S2C | undefined {
    const members = this.membersOf(teamId);
    return (
      members.find(({ uuid }) => uuid === heroUuid) ?? members.find((member) => lenderOf(member) === heroUuid)
    );
  }

  private setInfo({ moduleTeams, teams }: GetBattleFormationInfoR_BattleFormation_S2C): void {
    this.chosen = new Map(moduleTeams);
    this.teams.clear();
    for (const team of teams) this.teams.set(team.teamId, team);
    this.tell();
  }

  private tell(): void {
    this.dispatchEvent(BattleFormationInfoUpdate);
    HeroModule.Ins.dispatchEvent(EHeroEventType.GearUpdate);
    // Whether a chosen team fights depends on its members, too.
    this.dispatchEvent(ModuleTeamInfoUpdate);
  }
}

const isWaiter = (arg: unknown): boolean => arg instanceof RequestWaiter;
