import { RequestWaiter } from '#extension/socket/RequestWaiter';
import type { TeamInfo_ModuleTeam_S2C as TeamInfo } from '#proxy/proto/ModuleTeamProto';
import { ModuleTeamProxy } from '#proxy/proxy/ModuleTeamProxy';
import { BaseModule } from '#runtime/BaseModule';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { type TeamFormationEvents, TeamFormationModuleEventType } from './TeamFormationModuleEventType';

export { TeamFormationModuleEventType };

/** What a request to store a team was for. */
class Mark {
  constructor(readonly tag: unknown) {}
}

/** The teams that single features keep for themselves, beside the main team and the numbered ones. */
@MVCRegister
export class TeamFormationModule extends BaseModule<TeamFormationEvents> {
  static get Ins(): TeamFormationModule {
    return single(TeamFormationModule);
  }

  private readonly teams = new Map<number, TeamInfo>();
  private readonly asked = new Set<number>();

  override onLoad(): void {
    const proxy = ModuleTeamProxy.Ins;
    proxy.listen('GetModuleTeamInfoR', (_, [{ teamInfo }]) => this.keep(teamInfo));
    proxy.listen('ChangeModuleHeroListR', (_, [{ teamInfo }, args]) => {
      this.keep(teamInfo, args.find((arg) => arg instanceof Mark)?.tag);
    });
  }

  /** Heroes have grown since, or a line that has closed took an answer along. */
  override onUpdateData(): void {
    for (const feature of this.teams.keys()) this.ask(feature);
  }

  override onExitGame(): void {
    this.teams.clear();
    this.asked.clear();
  }

  /** Nothing at first: the server is asked then, and the event tells of the team. One that was never set up is empty. */
  getTeamInfoByModuleId(feature: number): TeamInfo | undefined {
    const team = this.teams.get(feature);
    if (!team) this.ask(feature);
    return team;
  }

  /**
   * Hands a team, each hero's place by his uuid, to the server, which works out what it is worth. The tag comes back
   * with the event.
   */
  changeModuleHeroList(
    moduleId: number,
    places: Readonly<Record<string, number>>,
    _?: undefined,
    tag?: unknown,
  ): void {
    const heroList = Object.entries(places).map(([uuid, pos]) => ({ uuid, pos }));
    const waiter = new RequestWaiter(undefined, ({ reason }) => {
      // Nobody knows which team it has now.
      if (reason === 'timeout') this.ask(moduleId);
    });
    ModuleTeamProxy.Ins.ChangeModuleHeroListRequest({ moduleId, heroList: heroList as never }, [
      new Mark(tag),
      waiter,
    ]);
  }

  private ask(moduleId: number): void {
    if (this.asked.has(moduleId)) return;
    this.asked.add(moduleId);
    const end = () => this.asked.delete(moduleId);
    ModuleTeamProxy.Ins.GetModuleTeamInfoRequest({ moduleId }, [new RequestWaiter(end, end)]);
  }

  private keep(team: TeamInfo | undefined, tag?: unknown): void {
    if (!team) return;
    this.teams.set(team.moduleId, team);
    this.dispatchEvent(TeamFormationModuleEventType.ModuleTeamInfoUpdate, team.moduleId, team, tag);
  }
}
