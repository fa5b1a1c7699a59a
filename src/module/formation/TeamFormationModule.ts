import { RequestWaiter } from '#extension/socket/RequestWaiter';
import type { TeamInfo_ModuleTeam_S2C as TeamInfo } from '#proxy/proto/ModuleTeamProto';
import { ModuleTeamProxy } from '#proxy/proxy/ModuleTeamProxy';
import { BaseModule } from '#runtime/BaseModule';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { type TeamFormationEvents, TeamFormationModuleEventType } from './TeamFormationModuleEventType';

export { TeamFormationModuleEventType };

/** Wraps the caller's tag, so that it can be found among the arguments of the request. */
class TagArgument {
  constructor(readonly tag: unknown) {}
}

/** Store of teams that belong to one feature each, beside the main team and the numbered ones. */
@MVCRegister
export class TeamFormationModule extends BaseModule<TeamFormationEvents> {
  static get Ins(): TeamFormationModule {
    return single(TeamFormationModule);
  }

  private readonly teams = new Map<number, TeamInfo>();
  private readonly pending = new Set<number>();

  override onLoad(): void {
    const proxy = ModuleTeamProxy.Ins;
    proxy.listen('GetModuleTeamInfoR', (_, [{ teamInfo }]) => this.setTeam(teamInfo));
    proxy.listen('ChangeModuleHeroListR', (_, [{ teamInfo }, args]) => {
      this.setTeam(teamInfo, args.find((arg) => arg instanceof TagArgument)?.tag);
    });
  }

  /** Called after a reconnection, since heroes may have changed and answers may have been lost. */
  override onUpdateData(): void {
    for (const feature of this.teams.keys()) this.requestTeam(feature);
  }

  override onExitGame(): void {
    this.teams.clear();
    this.pending.clear();
  }

  /** The team of a feature. If it isn't loaded yet, returns undefined and requests it; an event follows. */
  getTeamInfoByModuleId(feature: number): TeamInfo | undefined {
    const team = this.teams.get(feature);
    if (!team) this.requestTeam(feature);
    return team;
  }

  /**
   * Stores a team on the server, which computes its strength. `places` holds each hero's place by uuid. The event that
   * follows carries the tag.
   */
  changeModuleHeroList(
    moduleId: number,
    places: Readonly<Record<string, number>>,
    _?: undefined,
    tag?: unknown,
  ): void {
    const heroList = Object.entries(places).map(([uuid, pos]) => ({ uuid, pos }));
    ModuleTeamProxy.Ins.ChangeModuleHeroListRequest({ moduleId, heroList: heroList as never }, [
      new TagArgument(tag),
    ]);
  }

  private requestTeam(moduleId: number): void {
    if (this.pending.has(moduleId)) return;
    this.pending.add(moduleId);
    const end = () => this.pending.delete(moduleId);
    ModuleTeamProxy.Ins.GetModuleTeamInfoRequest({ moduleId }, [new RequestWaiter(end, end)]);
  }

  private setTeam(team: TeamInfo | undefined, tag?: unknown): void {
    if (!team) return;
    this.teams.set(team.moduleId, team);
    this.dispatchEvent(TeamFormationModuleEventType.ModuleTeamInfoUpdate, team.moduleId, team, tag);
  }
}
