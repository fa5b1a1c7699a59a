import type { GetBattleRecordR_ServerArena_S2C } from '#proxy/proto/ServerArenaProto';

export enum ServerArenaModuleEventType {
  serverInfoUpdate = 1,
  inWarStateUpdate = 2,
  warTypeUpdate = 3,
  chalListUpdate = 4,
  extInfoUpdate = 5,
  skipBattleUpdate = 6,
  RefreshRResponse = 7,
  GetBattleRecordRResponse = 8,
}

export interface ServerArenaEvents {
  [ServerArenaModuleEventType.serverInfoUpdate]: [];
  [ServerArenaModuleEventType.inWarStateUpdate]: [];
  [ServerArenaModuleEventType.warTypeUpdate]: [];
  [ServerArenaModuleEventType.chalListUpdate]: [];
  [ServerArenaModuleEventType.extInfoUpdate]: [];
  [ServerArenaModuleEventType.skipBattleUpdate]: [];
  [ServerArenaModuleEventType.RefreshRResponse]: [];
  [ServerArenaModuleEventType.GetBattleRecordRResponse]: [reply: GetBattleRecordR_ServerArena_S2C];
}
