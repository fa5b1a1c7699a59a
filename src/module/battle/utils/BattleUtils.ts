import { CreepLO } from '#config/table/CreepLO';
import { AvatarLO, HeroLO } from '#config/table/heroes';
import type { BattleCampPosType } from '#framework/battle/data/BattleClientDef';
import {
  BattelFormationData,
  BattleTeamData,
  type FormationUnit,
} from '#framework/battle/data/BattleDataDefine';
import { campOf, placeOf, placeTagOf } from '#framework/battle/data/places';
import { HeroModule } from '#module/hero/HeroModule';
import { loaderOf } from '#module/hero/loaderOf';
import { isMe } from '#module/player/isMe';
import { PlayerModule } from '#module/player/PlayerModule';
import type { SBattleEntity_BattleDef_S2C, SBattleTeam_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import { BattleSide, FighterKind, PositionType } from '#proxy/proto/BattleProto';
import type { Position } from '#runtime/PosUtils';
import type { BattleModuleConfig } from '../vos/BattleModuleConfig';
import type { BattleVo } from '../vos/BattleVo';
import { directionOf } from './directionOf';

type Slots = Readonly<Partial<Record<BattleSide, readonly number[]>>>;

/** The places of a formation on each side. They are counted from 1, so the first entry is unused. */
export const FIGHT_POS: Readonly<Partial<Record<PositionType, Slots>>> = {
  [PositionType.Normal]: {
    [BattleSide.EBattleSideAttack]: [0, 11, 12, 13, 14, 15],
    [BattleSide.EBattleSideDefence]: [0, 21, 22, 23, 24, 25],
  },
};

const MAX_FULL_NUMBER = 10000;

/** Helpers for entity ids, teams and formations. */
export const BattleUtils = {
  GetCampByID: campOf,
  getPosTagByID: placeTagOf,
  getDirectionByID: directionOf,

  GetPosByID(entityId: number, battleType: number, side: BattleCampPosType, out?: Position): Position {
    return placeOf(entityId, battleType, side, out);
  },

  GetSkillVosByEffectID<R extends { readonly effectId: number }>(list: readonly R[], effectId: number): R[] {
    return list.filter((result) => result.effectId === effectId);
  },

  /** A number in the short form of battles: 12345 is 12.34K. */
  dealNumDisplay(value: number): string {
    return value > MAX_FULL_NUMBER ? `${Math.floor(value / 10) / 100}K` : String(value);
  },

  getHaloByTeam(): void {},

  /** Data for a team's name plate. */
  getTeamInfo(
    team: SBattleTeam_BattleDef_S2C,
    side: BattleCampPosType,
    config?: BattleModuleConfig,
  ): BattleTeamData {
    const { baseInfo, playerId } = team;
    const data = new BattleTeamData();
    const leader = leaderOf(team);
    data.camp = team.camp;
    data.posType = side;
    data.playerId = baseInfo?.playerId || playerId || leader?.code || 0;
    const { playerInfo } = PlayerModule.Ins;
    const player = baseInfo ?? (isMe(playerId) ? playerInfo : undefined);
    if (player) {
      data.fightCap = player.fightCap;
      data.name = player.name;
    } else if (config?.getCampFightCap) data.fightCap = config.getCampFightCap(team.camp);
    // Without both rows the leader has neither a name nor a picture.
    if (!leader || !HeroLO.get(leader.code) || !BattleUtils.getAvatarCfg(leader.code, 0, leader.dermaCode)) {
      return data;
    }
    const loader = loaderOf({ code: leader.code });
    if (!loader) return data;
    loader.showAvatar = leader.dermaCode;
    data.avatar = loader.icon;
    data.name ||= loader.name;
    data.level = leader.level;
    return data;
  },

  /** The player's own main team. */
  getSelfBattleFormation(): BattelFormationData {
    return BattleUtils.getBattleFormationByHeroListAndPositionType(HeroModule.Ins.teamHeroes);
  },

  /** The formation for enemies from the tables, where each entry begins with the code of a creep. */
  getBattleFormationByCreepsAndPositionType(
    creeps: readonly (readonly [creep: number, ...unknown[]])[],
    side: BattleSide,
    layout: PositionType,
  ): BattelFormationData {
    const slots = FIGHT_POS[layout]?.[side] ?? [];
    return formation(
      creeps.flatMap(([code], i) => {
        const creep = CreepLO.get(code);
        const slot = slots[i + 1];
        return creep && slot ? [{ code: creep.heroId, pos: (slot % 10) - 1, level: creep.level }] : [];
      }),
    );
  },

  getBattleFormationByHeroListAndPositionType(heroes: Iterable<FormationUnit> = []): BattelFormationData {
    return formation(Array.from(heroes, ({ code, pos, level }) => ({ code, pos: pos - 1, level })));
  },

  getHeroCfg(code: number, _battleType?: number): HeroLO | undefined {
    return HeroLO.get(code);
  },

  /** The looks of a hero in a skin, or without one. */
  getAvatarCfg(code: number, _battleType?: number, avatarCode?: number): AvatarLO | undefined {
    return AvatarLO.get(avatarCode || (HeroLO.get(code)?.avatarCode ?? 0));
  },

  getAvatarCfgForSummoner(code: number, battleType?: number, avatarCode?: number): AvatarLO | undefined {
    return BattleUtils.getAvatarCfg(code, battleType, avatarCode);
  },

  /** Whether the sides are swapped: the watching player is always on the left, also when defending. */
  isBattleCampPosChanged({ teams, watchPlayerID }: Pick<BattleVo, 'teams' | 'watchPlayerID'>): boolean {
    // Players who fight against themselves count as attackers.
    const isWatcher = ({ baseInfo }: SBattleTeam_BattleDef_S2C) =>
      watchPlayerID !== 0 && baseInfo?.playerId === watchPlayerID;
    return (
      teams.some((team) => team.camp === BattleSide.EBattleSideDefence && isWatcher(team)) &&
      !teams.some((team) => team.camp === BattleSide.EBattleSideAttack && isWatcher(team))
    );
  },
};

function leaderOf(team: SBattleTeam_BattleDef_S2C): SBattleEntity_BattleDef_S2C | undefined {
  const isPlayers = Boolean(team.baseInfo || team.playerId);
  let leader = team.entities[0];
  for (const entity of team.entities) {
    if (isPlayers ? entity.level > leader.level : entity.type === FighterKind.Boss) leader = entity;
  }
  return leader;
}

function formation(units: readonly FormationUnit[]): BattelFormationData {
  const data = new BattelFormationData();
  data.list.push(...units);
  return data;
}
