export default {
  全部强化: 'Upgrade All',
  全部重置: 'Reset All',
  队伍里还没有英雄: 'No hero in the team yet',
  '${0}(${1}/4)': '${0} (${1}/4)',
  '强化${0}次': 'Upgrade ×${0}',
  没有可以批量强化的装备: 'No gear can be upgraded now',
  装备已经重置: 'There is nothing to reset',
  装备等级不能高于主公等级: 'Level up the summoner first',
  装备已满级: 'Max level reached',

  // Toys and artifacts
  '卸 下': 'Take Off',
  玩具选择: 'Choose',
  暂无玩具穿戴: 'No toy yet',
  神器选择: 'Choose',
  暂无神器穿戴: 'No artifact yet',
  玩具: 'Toy',

  // One piece
  '部位：${0}': 'Slot: ${0}',
  '等级：${0}': 'Level: ${0}',
  '【升级属性】': 'Stats',
  '【套装属性】': 'Set Bonus',
  装备进阶: 'Advance',
  是否进阶此装备: 'Advance this piece?',
};
