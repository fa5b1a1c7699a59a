import { ServerArenaType_Common_Enum as Zone } from '#proxy/proto/CommonProto';

interface ZoneLook {
  readonly name: string;
  /** Entries of the rankings. */
  readonly ranks: string;
  readonly rewards: string;
}

const zones: Readonly<Record<Zone, ZoneLook>> = {
  [Zone.Normal]: {
    name: '流光钻石赛区',
    ranks: 'ServerArenaRank',
    rewards: 'ServerArenaRewardNormal',
  },
  [Zone.Master]: {
    name: '华贵星耀赛区',
    ranks: 'ServerArenaRank',
    rewards: 'ServerArenaRewardNormal',
  },
  [Zone.Peak]: {
    name: '至尊王者赛区',
    ranks: 'ServerArenaRank',
    rewards: 'ServerArenaRewardPeak',
  },
};

/** Whoever isn't known to have one stands in the first. */
export const zoneLook = (zone: Zone | undefined): ZoneLook =>
  zones[zone ?? Zone.Normal] ?? zones[Zone.Normal];
