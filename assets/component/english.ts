/** What the parts of every screen say. */
export default {
  领取: 'Claim',
  未达成: 'Not yet',
  已兑换: 'Sold out',
  未解锁: 'Locked',
  主: 'A',
  被: 'P',
  暂无联盟: 'No guild yet',
  无法抓捕宠物: "This pet can't be caught",
};
