/** Texts and pictures of a kind of bounty. */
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

/** Finds the kind of bounty by the name of the item that stands for it, in Chinese or English. */
export function bountyFace(itemName = ''): BountyFace {
  if (/水晶|crystal/i.test(itemName)) return faces.crystal;
  return /招募|召唤|recruit|summon/i.test(itemName) ? faces.recruit : faces.coupon;
}
