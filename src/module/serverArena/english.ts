/** Source text to English. */
export default {
  跨服竞技场: 'Grand Arena',
  '跨服竞技场尚未开启，请等待': "The Grand Arena isn't open yet",
  '您没有参与该期跨服竞技场，请等待下一周期并且保持竞技场前${0}名':
    'You have no part in it this week. Be among the first ${0} of the arena on Monday',
  流光钻石赛区: 'Diamond League',
  华贵星耀赛区: 'Star League',
  至尊王者赛区: 'Summit League',
  每周前十分之一晋级更高赛区: 'The first tenth rises each week',
  王者之巅: 'Summit',
} as Record<string, string>;
