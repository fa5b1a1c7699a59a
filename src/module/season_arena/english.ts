/** Source text to English. */
export default {
  赛季竞技场: 'Arena',
  竞技场: 'Arena',
  '赛季倒计时:': 'Ends in',
  '开启倒计时:': 'Opens in',
  '赛季赠礼@arena': 'Pass',
  '我的排名：${0}': 'Your place: ${0}',
  '<color=#F5C84C>积分：${0}</color>': '<color=#F5C84C>${0}</color>',
  '跨服赛参赛资格：竞技场排名前${0}': 'The top ${0} enter the Grand Arena',
  正在寻找对手: 'Looking for opponents...',
  挑战信息: 'Your Opponent',
  '对手已更换，请重新选择': 'Your opponents have changed. Choose again',
  '刷 新': 'Refresh',
  跳过战斗: 'Skip fights',
  每场竞技场对战都可以在这里重新观看: 'Watch every arena fight again here',
} as Record<string, string>;
