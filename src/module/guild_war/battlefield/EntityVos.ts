import type {
  GuildTowerType,
  GuildWarBattleStatus,
  GuildWarEntityWithdrawType,
  RouteType,
} from '../types/GuildWarType';

/** 0: ours, on the left; 1: theirs. */
export type Team = 0 | 1;

/** What the field's manager tells a soldier or a tower. */
export interface BaseGuildWarEntityVo {
  readonly name: string;
  readonly team: Team;
  x: number;
  y: number;
  status: GuildWarBattleStatus;
  /** Its side has won the road; a crystal's side the battle. */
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
  /** How far above its foot its effects play. */
  readonly effOffsetY: number;
}
