/** Source text to English. */
export default {
  荣耀契约: 'Tower Pass',
  恢复1次: 'to the next try',
  本关奖励: 'You win',
  '还有${0}层': '${0} to go',
  '${0}通关！': '${0} is yours!',
  点塔顶的宝箱领奖: 'Tap the chest on the roof',
  请先领取奖励: 'Open the chest first',
  已通关所有塔: 'You have climbed every tower',
  无挑战次数: 'No tries left',
  '成功兑换${0}次': '${0} more tries',
  '通关${0}层解锁': 'Opens after floor ${0}',
  未开始: 'Not begun',
  挑战奖励: 'It gives',
  挑战记录: 'Who has won it',
  还没有人通关: 'Nobody has been here yet',
  '第一个登上这一层的会是你吗？': 'Will you be the first to stand on this floor?',
} as Record<string, string>;
