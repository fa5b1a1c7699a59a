/** Source text to English. */
export default {
  // The pot
  挂机奖励: 'Earnings',
  累积产出资源: 'What has come in',
  '已累积产出：': 'Filling for',
  好友助力: 'Friends',
  永久加钟: 'More time',
  订阅离线收益: 'Tell me when full',
  观看: 'Watch',
  一键领取: 'Take all',
  罐子还是空的: 'The pot is still empty',
  每过一分钟就会多一些: 'Each minute brings some more',
  挂机时长少于1分钟无法领取: 'Wait for the first minute',
  '立刻领取${0}小时收益': '${0} hours of earnings at once',
  '次数(${0}/${1})': '${0} of ${1} left',
  '正在冷却中，请稍后': 'Not yet, a little later',
  今日次数已用完: 'No more today',
  // More time
  永久提升挂机收益时长和离线推图时长: 'The pot fills for longer, and the team fights on for longer, for good',
  '估计剩余时间：': 'Full in',
  '${0}小时': '${0} h',
  '${0}元兑换': 'Buy for ¥${0}',
  已售空: 'Sold out',
  找不到商品信息: 'These goods are not for sale',
  // Friends
  '邀请好友一起冒险，人多力量大！': 'Invite your friends: many hands make light work!',
  '已助力好友：${0}/${1}': 'Friends who came: ${0} of ${1}',
  邀请好友: 'Invite',
  // Welcome back
  欢迎回来: 'Welcome back',
  我知道了: 'Wonderful!',
  '闯关进度：${0}': 'Stages won: ${0}',
  // Torches
  料理背包: 'Torches',
  '（仅探险）': '(for the adventure)',
  还没有火把: 'No torches yet',
  '攻击时长：': 'burns for',
  '使 用': 'Light',
  '获 取': 'Get',
  '时间：': 'Time',
  '+${0}分钟': '+${0} min',
  '伤害：': 'Hits',
  '${0}次/秒': '${0} a second',
  '加速：': 'Speed',
  '能力：': 'Power',
  '+${0}%${1}': '+${0}% ${1}',
  '${0}正在使用中，现在使用${1}将会覆盖原有的效果和时间。':
    '${0} is still burning. ${1} would take its place, and its time would be lost.',
  '${0}生效时间增加${1}分钟': '${0}: ${1} more minutes',
  // Stages
  通关BOSS关卡获得如下奖励: 'The boss leaves you this',
  '通关第${0}关卡时，可领取以下奖励': 'Yours once stage ${0} is won',
};
