import { GuildWarProxy } from '#proxy/proxy/GuildWarProxy';
import type { GuildWarModule } from './GuildWarModule';
import { WarTimes } from './WarTimes';

/** Passes server messages to the war's store. */
export function hearWarServer(store: GuildWarModule): void {
  const proxy = GuildWarProxy.Ins;
  proxy.listen('GetAllRoundStatusDtR', (_, [{ roundDts }]) => store.takeTimes(new WarTimes([...roundDts])));
  proxy.listen('GetGuildWarInfoR', (_, [reply]) => store.takeInfo(reply));
  proxy.listen('EnrollR', (_, [{ self, lastEnroll }]) => {
    if (lastEnroll) store.lastEnroll = lastEnroll;
    store.self = self;
  });
  for (const name of ['ChangeRouteR', 'ChangePositionR', 'GuildWarInfoP'] as const) {
    proxy.listen(name, (_, [{ self }]) => {
      store.self = self;
    });
  }
  for (const name of ['ZhaoMingR', 'GuildZhaoMingInfoP'] as const) {
    proxy.listen(name, (_, [{ zmInfo }]) => {
      store.zmInfo = zmInfo;
    });
  }
  proxy.listen('GetBattleListR', (_, [reply]) => store.takeBattleList(reply));
  proxy.listen('GetBattleRecordR', (_, [{ records, baseInfos }]) => store.takeRecords(records, baseInfos));
  proxy.listen('BattleRecordP', (_, [{ records }]) => store.takeRecords(records));
  proxy.listen('GetMvpInfoR', (_, [{ baseInfos }, [request]]) => {
    // A reply after the request's timeout comes without the request, so its round and guild are unknown.
    const { round, guildId } = (request ?? {}) as { round?: number; guildId?: number };
    if (round && guildId) store.takeMvps(round, guildId, baseInfos);
  });
}
