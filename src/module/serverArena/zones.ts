import { ArenaZone } from '#proxy/proto/CommonProto';

interface ZoneLook {
  readonly name: string;
  /** Entries of the rankings. */
  readonly ranks: string;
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

/** Whoever isn't known to have one stands in the first. */
export const zoneLook = (zone: ArenaZone | undefined): ZoneLook =>
  zones[zone ?? ArenaZone.Normal] ?? zones[ArenaZone.Normal];
