import type {
  GuildTowerType,
  GuildWarBattleStatus,
  GuildWarEntityWithdrawType,
  RouteType,
} from '../types/GuildWarType';

/** Side of a soldier or a tower. 0: ours, on the left; 1: the opponent's. */
export type Team = 0 | 1;

/** Data of a soldier or a tower, set by the field's manager. */
export interface BaseGuildWarEntityVo {
  readonly name: string;
  readonly team: Team;
  x: number;
  y: number;
  status: GuildWarBattleStatus;
  /** The entity's side has won the road; for a crystal, the battle. */
  isWin: boolean;
}

export interface SoldierEntityVo extends BaseGuildWarEntityVo {
  readonly modelRes: string;
  readonly isFlipX: boolean;
  readonly route: RouteType;
  withdraw: GuildWarEntityWithdrawType;
}

export interface TowerEntityVo extends BaseGuildWarEntityVo {
  readonly towerType: GuildTowerType;
  /** Height of the effects above the tower's foot. */
  readonly effOffsetY: number;
}
