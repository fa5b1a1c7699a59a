export default {
  全部强化: 'Strengthen all',
  全部重置: 'Reset all',
  队伍里还没有英雄: 'There is nobody in the team yet',
  '强 化': 'Strengthen',
  '强化${0}次': 'Up ${0} levels',
  没有可以批量强化的装备: 'Nothing can be strengthened now',
  装备已经重置: 'There is nothing to reset',
  '装备将全部回到1级，英雄战力会下降，材料全部返还。是否重置？':
    'All his equipment goes back to level 1, and he loses the strength that it gives him. You get all materials back. Reset it?',
  装备等级不能高于主公等级: 'No equipment outgrows the summoner',
  装备已满级: 'Top level reached',

  // Toys and artifacts
  '卸 下': 'Take off',
  玩具选择: 'Choose',
  暂无玩具穿戴: 'No toy yet',
  神器选择: 'Choose',
  暂无神器穿戴: 'No artifact yet',
  玩具: 'Toy',
  神器: 'Artifact',

  // One piece
  '部位：${0}': 'Worn as: ${0}',
  '等级：${0}': 'Level: ${0}',
  '【升级属性】': 'Gives',
  '【套装属性】': 'Together',
  装备进阶: 'Advance',
  是否进阶此装备: 'Advance this piece?',
};
