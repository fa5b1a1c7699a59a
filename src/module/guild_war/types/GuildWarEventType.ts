import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { WarPhase } from '#proxy/proto/GuildProto';
import type { GetMvpInfo_GuildWar_C2S, WarPlayerEntity_GuildWar_S2C } from '#proxy/proto/GuildWarProto';

export enum GuildWarEventType {
  GetGuildWarInfoRResponse = 0,
  /** The record of the player's guild was replaced. */
  SelfGuildInfoUpdate = 1,
  OpponentInfoUpdate = 2,
  ZoneInfoUpdate = 3,
  /** [row]: the button that sends a member to another road was tapped. */
  SelectChangeRouteOperateBtn = 4,
  ZmInfoUpdate = 5,
  /** The button for a battle's best fighters was tapped. */
  LookMvpBtn = 6,
  MvpInfoUpdate = 7,
  GuildWarStatusUpdate = 8,
  /** All roads of a battle are decided, and their ends have been shown. */
  GuildWarOver = 9,
}

/** A member in a road's list. */
export interface GuildWarRouteInfoItemVo {
  /** The player's id, by which the row keeps its cell. */
  readonly alterOptiId: number | undefined;
  /** Position in the list, from 1. */
  readonly index: number;
  readonly routeIndex: number;
  readonly entityInfo: WarPlayerEntity_GuildWar_S2C;
}

/** A row of a road's list. */
export interface RouteMemberRow {
  readonly data: GuildWarRouteInfoItemVo | undefined;
}

export interface GuildWarEvents {
  [GuildWarEventType.GetGuildWarInfoRResponse]: [];
  [GuildWarEventType.SelfGuildInfoUpdate]: [];
  [GuildWarEventType.OpponentInfoUpdate]: [];
  [GuildWarEventType.ZoneInfoUpdate]: [];
  [GuildWarEventType.SelectChangeRouteOperateBtn]: [row: RouteMemberRow];
  [GuildWarEventType.ZmInfoUpdate]: [];
  [GuildWarEventType.LookMvpBtn]: [
    worldPosition: { readonly x: number; readonly y: number },
    of: Pick<GetMvpInfo_GuildWar_C2S, 'round' | 'guildId'>,
  ];
  [GuildWarEventType.MvpInfoUpdate]: [round: number, guildId: number, best: readonly BaseInfo_GameDef_S2C[]];
  [GuildWarEventType.GuildWarStatusUpdate]: [before: WarPhase, now: WarPhase];
  [GuildWarEventType.GuildWarOver]: [];
}
