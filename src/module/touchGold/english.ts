/** Source text to English. */
export default {
  兑换金币: 'Golden Touch',
  至少可获得: 'You get at least',
  '( 概率暴击 )': 'With luck, several times as much!',
  '今日剩余 ：': 'Left today:',
  '免 费': 'Free',
  每日0点重置兑换次数: 'Resets at midnight',
};
