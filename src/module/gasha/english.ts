/** Source text to English. */
export default {
  '招 募': 'Summon',
  招募: 'Summon',
  招募1次: 'Summon 1',
  招募10次: 'Summon 10',
  招募10次必得: 'Every 10 bring a',
  红将: 'red hero',
  免费: 'Free',
  后免费: 'until free',
  再来一次: 'Once More',
  再来十次: 'Ten More',
  新英雄: 'New Heroes',
  找不到招募配置: 'Nobody can be summoned right now',
  每日招募上限次数为50次: '50 summons a day at most',
};
