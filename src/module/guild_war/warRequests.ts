import { type Ending, RequestGate } from '#extension/socket/RequestGate';
import { ifRefused } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import type { GetMvpInfo_GuildWar_C2S } from '#proxy/proto/GuildWarProto';
import { GuildWarProxy } from '#proxy/proxy/GuildWarProxy';
import { GuildWarModule } from './GuildWarModule';
import type { RouteType } from './types/GuildWarType';

const askForInfo = (): void => GuildWarProxy.Ins.GetGuildWarInfoRequest([]);

/** One sign-up and one flare at a time, and one move for each member. */
const gate = new RequestGate(ifRefused(askForInfo));

/**
 * Requests of the war's screens. The store handles the replies. A `RequestWaiter` in `args` is called when the request
 * has ended; a plain function is called once the store has the reply.
 */
export const warRequests = {
  info: askForInfo,
  times: (): void => GuildWarProxy.Ins.GetAllRoundStatusDtRequest([]),
  battles: (args: unknown[] = []): void => GuildWarProxy.Ins.GetBattleListRequest(args),
  records: (args: unknown[] = []): void => GuildWarProxy.Ins.GetBattleRecordRequest(args),

  enroll: (): void => gate.ask((args) => GuildWarProxy.Ins.EnrollRequest(args), undefined, 'enroll'),
  /** Sends a member to another road. */
  move: (playerId: number, index: RouteType): void =>
    gate.ask((args) => GuildWarProxy.Ins.ChangeRouteRequest({ playerId, index }, args), undefined, playerId),
  /** Lights up a road of the opponent with a flare. */
  fire: (index: RouteType, end: Ending): void =>
    gate.ask((args) => GuildWarProxy.Ins.ZhaoMingRequest({ index }, args), end, 'fire'),

  /** The best fighters arrive with the event `MvpInfoUpdate`, even if they are known already. */
  mvps({ round, guildId }: Pick<GetMvpInfo_GuildWar_C2S, 'round' | 'guildId'>): void {
    const cached = GuildWarModule.Ins.getMvpInfoByRound(round, guildId);
    if (cached) {
      GuildWarModule.Ins.takeMvps(round, guildId, cached);
      return;
    }
    GuildWarProxy.Ins.GetMvpInfoRequest({ round, guildId }, [{ round, guildId }]);
    SocketMgr.Ins.tellIfOffline();
  },
};
