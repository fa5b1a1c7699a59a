/** Source text to English. */
export default {
  精彩福利: 'Gifts',
  限时活动: 'Events',
  '活动倒计时：': 'Time left:',
  '完成轮次 : ${0}/${1}': 'Rounds: ${0}/${1}',
  '已完成轮次 : ${0}/${1}': 'Rounds: ${0}/${1}',
  '当前拥有:': 'You have',
  暂无活动奖励: 'Nothing here today',
  游戏中: 'One moment, please',
  活动未开启: 'This event is not on',
};
