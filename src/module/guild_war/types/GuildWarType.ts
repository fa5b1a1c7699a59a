import { WarPhase } from '#proxy/proto/GuildProto';

/** Names of the phases. */
export const PhaseNameMap: Readonly<Record<WarPhase, string>> = {
  [WarPhase.Close]: '联盟报名阶段',
  [WarPhase.ZoneMatch]: '赛区匹配阶段',
  [WarPhase.GuildMatch]: '联盟匹配阶段',
  [WarPhase.Adjust]: '报名布阵阶段',
  [WarPhase.LockTeam]: '锁阵阶段',
  [WarPhase.Battle]: '战斗阶段',
  [WarPhase.Account]: '结算阶段',
  [WarPhase.Relax]: '休战阶段',
};

export const GuildWarStatusMap2Color: Readonly<Partial<Record<WarPhase, number>>> = {
  [WarPhase.Close]: 0xbebebe,
  [WarPhase.ZoneMatch]: 0xbebebe,
  [WarPhase.GuildMatch]: 0xbebebe,
  [WarPhase.Adjust]: 0x74e06c,
  [WarPhase.LockTeam]: 0x74e06c,
  [WarPhase.Battle]: 0xff7538,
  [WarPhase.Account]: 0xbebebe,
};

/** The three roads from camp to camp, as the server numbers them. */
export enum RouteType {
  Top = 1,
  Mid = 2,
  Bot = 3,
}
export const ROUTES = [RouteType.Top, RouteType.Mid, RouteType.Bot] as const;

/** Names of the roads, as used in the names of nodes and models. */
export const RouteMap2Name: Readonly<Record<RouteType, string>> = {
  [RouteType.Top]: 'Top',
  [RouteType.Mid]: 'Mid',
  [RouteType.Bot]: 'Bot',
};

/** State of a road's fight, and of the soldiers and towers on it. Above `Fighting`, the fight is decided. */
export enum GuildWarBattleStatus {
  Waiting = 0,
  Start = 1,
  Fighting = 2,
  FightEnd = 3,
  Over = 4,
}

/** How a soldier leaves the field. */
export enum GuildWarEntityWithdrawType {
  None = -1,
  FlyAway = 0,
  Advance = 1,
}

/** Seconds for which the start banner is shown. */
export const GuildWarStartViewShowTime = 3;

export enum GuildTowerType {
  /** On a road. */
  Normal = 0,
  /** The crystal of a camp. */
  Highland = 1,
}

type Point = readonly [x: number, y: number];

/** Positions of the towers on each road: ours, then the opponent's. */
export const GuildWarTowerPos: Readonly<Record<RouteType, readonly [own: Point, opponent: Point]>> = {
  [RouteType.Top]: [
    [-293, 33],
    [-28, 249],
  ],
  [RouteType.Mid]: [
    [-120, -118],
    [87, 73],
  ],
  [RouteType.Bot]: [
    [110, -298],
    [298, -59],
  ],
};

/** Key under which the device stores the start of the last battle whose end was shown: `{ startDt }`. */
export const GuildWarOverCache = 'GuildWarOverCache';
