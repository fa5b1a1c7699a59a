import { RequestWaiter } from '#extension/socket/RequestWaiter';
import type { GetMvpInfo_GuildWar_C2S } from '#proxy/proto/GuildWarProto';
import { GuildWarProxy } from '#proxy/proxy/GuildWarProxy';
import { GuildWarModule } from './GuildWarModule';
import type { RouteType } from './types/GuildWarType';

const askForInfo = (): void => GuildWarProxy.Ins.GetGuildWarInfoRequest([]);

/** What was refused or got no answer may have happened all the same, or somebody else has been faster. */
const waiter = () =>
  new RequestWaiter(undefined, (failure) => {
    if (failure.reason !== 'unsent') askForInfo();
  });

/**
 * What the war's screens ask the server for. The store hears the answers. A `RequestWaiter` among the last `args`
 * hears the end; a plain function is called once the store has the answer.
 */
export const warRequests = {
  info: askForInfo,
  times: (): void => GuildWarProxy.Ins.GetAllRoundStatusDtRequest([]),
  battles: (args: unknown[] = []): void => GuildWarProxy.Ins.GetBattleListRequest(args),
  records: (args: unknown[] = []): void => GuildWarProxy.Ins.GetBattleRecordRequest(args),

  enroll: (args: unknown[] = []): void => GuildWarProxy.Ins.EnrollRequest([waiter(), ...args]),
  /** Sends a member to another road. */
  move: (playerId: number, index: RouteType, args: unknown[] = []): void =>
    GuildWarProxy.Ins.ChangeRouteRequest({ playerId, index }, [waiter(), ...args]),
  fire: (index: RouteType, args: unknown[] = []): void =>
    GuildWarProxy.Ins.ZhaoMingRequest({ index }, [waiter(), ...args]),

  /** `MvpInfoUpdate` tells them, also those that are known already. */
  mvps(of: Pick<GetMvpInfo_GuildWar_C2S, 'round' | 'guildId'>, args: unknown[] = []): void {
    const { round, guildId } = of;
    const known = GuildWarModule.Ins.getMvpInfoByRound(round, guildId);
    if (known) GuildWarModule.Ins.takeMvps(round, guildId, known);
    else GuildWarProxy.Ins.GetMvpInfoRequest({ round, guildId }, [{ round, guildId }, ...args]);
  },
};
