/** Source text to English. */
export default {
  跨服竞技场: 'Grand Arena',
  '跨服竞技场尚未开启，请等待': "The Grand Arena isn't open yet",
  '您没有参与该期跨服竞技场，请等待下一周期并且保持竞技场前${0}名':
    "You are not taking part this week. Be in the arena's top ${0} on Monday",
  流光钻石赛区: 'Diamond Division',
  华贵星耀赛区: 'Star Division',
  至尊王者赛区: 'Summit Division',
  '每周前${0}%晋级更高赛区': 'The top ${0}% rise each week',
  王者之巅: 'Summit',
} as Record<string, string>;
