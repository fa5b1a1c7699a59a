/** Source text to English. */
export default {
  '招 募': 'Recruit',
  招募: 'Recruit',
  招募一次: 'Call one',
  招募1次: 'Call one',
  招募10次: 'Call ten',
  招募10次必得: 'Ten bring one',
  红将: 'red hero',
  免费: 'Free',
  后免费: 'to free',
  跳过动画: 'Skip',
  再来一次: 'One more',
  再来十次: 'Ten more',
  新伙伴: 'New friends',
  找不到招募配置: 'Nobody can be recruited now',
  每日招募上限次数为50次: 'At most 50 calls a day',
};
