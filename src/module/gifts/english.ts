/** Source text to English. */
export default {
  日礼包: 'Daily',
  周礼包: 'Weekly',
  月礼包: 'Monthly',
  配置无标题: 'A pack',
  '限购：${0}': 'Bought: ${0}',
  '${0}元礼包': 'Pack for ¥${0}',
  '累充${0}元': 'Top up ¥${0} in all',
  累充金额不足: 'Top up more to get this',
  找不到商品信息: 'Not for sale right now',

  // Gifts that come and go
  '不急，它在主界面右侧等你': 'No hurry: it waits on the right of the main screen',
  '${0}倍': 'Worth ×${0}',
  '超值${0}元': 'All of this for ¥${0}',
  谢谢你的支持: 'Thank you!',
  活动已结束: 'This event is over',
  超值好礼: 'More for You',

  // Gifts for milestones
  成长礼包: 'Growth Pack',
  '恭喜您升至<color=acfff4>${0}级</color>，\n获得成长惊喜礼包！':
    'You have reached <color=acfff4>level ${0}</color>.\nHere is a pack just for you!',
  '恭喜您获得<color=acfff4>${0}星</color>卡徒，\n获得成长惊喜礼包！':
    'Your hero has reached <color=acfff4>star ${0}</color>.\nHere is a pack just for you!',
  '剩余时间：${0}': 'Time left: ${0}',
  '恭喜冒险通过${0}关，获得超值礼包，助您一臂之力': 'Stage ${0} passed! A good pack for what comes next',
  '恭喜峡谷守卫战通过${0}波，获得超值礼包，助您一臂之力':
    'Canyon wave ${0} passed! A good pack for what comes next',
  '恭喜深渊迷宫通过${0}层，获得超值礼包，助您一臂之力':
    'Maze floor ${0} passed! A good pack for what comes next',
  超值: 'Worth',
  '原价：${0}元@was': 'Was ¥${0}',
  后礼包消失: 'left',
  购买可立即获取下列奖励: 'Yours at once',

  // A gift for each day
  '${0}，\n${1}': '${0},\n${1}',
  '${0}送<color=${1}>${2}</c>': '${0}: <color=${1}>${2}</c>',
  第三日: 'Day 3',
  第七日: 'Day 7',
  '第${0}日': 'Day ${0}',
  '第${0}日特惠': 'Day ${0}',
  购买前一礼包解锁: 'Buy the previous pack first',
  购买前一礼包后方可解锁: 'Buy the previous pack first',
  当前礼包未到开启天数: 'Opens on a later day',
  '未到礼包开启天数，请耐心等候': 'Opens on a later day',
  未解锁: 'Locked',

  // The first pack
  首充超值礼: 'First Pack',
  购买即刻拿: 'Yours at once',
  红色英雄: 'A Red Hero',
  精彩奖励陆续天天领: 'and more each day',
  第一天领取: 'Day 1',
  第二天领取: 'Day 2',
  第三天领取: 'Day 3',
};
