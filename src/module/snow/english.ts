/** Source text to English. */
export default {
  // The snow field
  活动期间挂机概率掉落雪花: 'Your adventure earns you snowflakes',
  目标奖励: 'Reward',
  达标: 'Goals',
  '达 标': 'Goals',
  '雪 人': 'Snowmen',
  自动融合: 'Auto Merge',
  '雪场Lv.${0}': 'Field ${0}',
  '雪场目标:${0}级雪人': 'Goal: level ${0} snowman',
  '雪场目标:${0}级雪人@built': 'Level ${0} snowman built!',
  所有目标已达成: 'All goals reached',
  '我的积分：': 'My points: ',
  堆雪人中: 'One moment',
  合成中: 'One moment',
  相同等级的雪人才可合成: 'Only snowmen of the same level can merge',

  // Contests
  '今日剩余：': 'Left today: ',
  加煤炭: 'Add Coal',
  加能量: 'Add Coal',
  吃烤鸡: 'Have Some',
  吃: 'Eat',
  再次点击可关闭动画: 'Tap to skip',

  // Festival food
  月饼大会: 'Moon Cakes',
  齐聚团圆: 'Sweet Dumplings',
  '好吃！': 'Yummy!',
  '拥有：${0}': 'You have ${0}',
  '吃${0}个': 'Eat ${0}',
  数量不足: 'None left',
  再开10次: '10 more',
  已全部领取: 'All rewards claimed',
  '+${0}积分': 'Pts +${0}',
  '还差${0}积分 可获得${1}': 'Points until ${1}: ${0}',
  '可获得${0}': 'Ready to claim: ${0}',

  // Gifts at intervals
  激活后自动收获礼物: 'Unlock one to start receiving gifts',
  '当前砍树间隔:${0}分钟': 'A gift every ${0} min',
  '当前祈福间隔:${0}分钟': 'A gift every ${0} min',
  '累充额度:${0}/${1}': 'Topped up: ¥${0}/${1}',
  正在使用: 'In Use',
  '已激活@harvest': 'Unlocked',
  未激活: 'Locked',
  '激活${0}': ' to unlock ${0}?',
  '累充${0}元激活': 'Top up ¥${0} in all to unlock it',
};
