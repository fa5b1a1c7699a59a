import { ArenaZone } from '#proxy/proto/CommonProto';

interface ZoneLook {
  readonly name: string;
  /** Name of the ranking's rewards in `RankConfig`. */
  readonly rewards: string;
}

const zones: Readonly<Record<ArenaZone, ZoneLook>> = {
  [ArenaZone.Normal]: {
    name: '流光钻石赛区',
    rewards: 'ServerArenaRewardNormal',
  },
  [ArenaZone.Master]: {
    name: '华贵星耀赛区',
    rewards: 'ServerArenaRewardNormal',
  },
  [ArenaZone.Peak]: {
    name: '至尊王者赛区',
    rewards: 'ServerArenaRewardPeak',
  },
};

/** Name and rewards of a zone; those of the first zone if the player's is unknown. */
export const zoneLook = (zone: ArenaZone | undefined): ZoneLook =>
  zones[zone ?? ArenaZone.Normal] ?? zones[ArenaZone.Normal];
