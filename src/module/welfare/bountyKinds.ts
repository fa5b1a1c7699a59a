/** What a kind of bounty is called, and what it counts. */
export interface BountyFace {
  readonly name: string;
  readonly picture: string;
  readonly total: string;
  readonly progress: string;
  readonly ground: string;
}

const ui = 'activity/ui/352';
const faces = {
  crystal: {
    name: '水晶悬赏',
    picture: `${ui}/auto/sjbz_img_xk2`,
    total: '累计积分',
    progress: '水晶积分进度',
    ground: `${ui}/sjbz_bg_sjxs`,
  },
  recruit: {
    name: '招募悬赏',
    picture: `${ui}/auto/sjbz_img_xk1`,
    total: '累计招募',
    progress: '招募次数进度',
    ground: `${ui}/sjbz_bg_zmxs`,
  },
  coupon: {
    name: '点券悬赏',
    picture: `${ui}/auto/sjbz_img_xk3`,
    total: '点券消耗',
    progress: '点券消耗进度',
    ground: `${ui}/sjbz_bg_dqxs`,
  },
} satisfies Record<string, BountyFace>;

/** The name of what stands for it tells the kind, in whatever language the tables are. */
export function bountyFace(thing = ''): BountyFace {
  if (/水晶|crystal/i.test(thing)) return faces.crystal;
  return /招募|召唤|recruit|summon/i.test(thing) ? faces.recruit : faces.coupon;
}
