import { ArenaZone } from '#proxy/proto/CommonProto';

interface ZoneLook {
  readonly name: string;
  /** Name of the zone's ranking in `RankConfig`. */
  readonly ranks: string;
  /** Name of the ranking's rewards in `RankConfig`. */
  readonly rewards: string;
}

const zones: Readonly<Record<ArenaZone, ZoneLook>> = {
  [ArenaZone.Normal]: {
    name: '流光钻石赛区',
    ranks: 'ServerArenaRank',
    rewards: 'ServerArenaRewardNormal',
  },
  [ArenaZone.Master]: {
    name: '华贵星耀赛区',
    ranks: 'ServerArenaRank',
    rewards: 'ServerArenaRewardNormal',
  },
  [ArenaZone.Peak]: {
    name: '至尊王者赛区',
    ranks: 'ServerArenaRank',
    rewards: 'ServerArenaRewardPeak',
  },
};

/** Name and rankings of a zone; those of the first zone if the player's is unknown. */
export const zoneLook = (zone: ArenaZone | undefined): ZoneLook =>
  zones[zone ?? ArenaZone.Normal] ?? zones[ArenaZone.Normal];
