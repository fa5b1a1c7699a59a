export default {
  '召唤师${0}': 'Summoner${0}',
  '点击伤害:': 'Tap: ',
  '点击伤害${0}': 'Tap damage ${0}',
  称号: 'Title',
  '需要背包中${0}个宠物达到${1}级': '${0} of your heroes need level ${1} first',
  主人升阶: 'Next Section',
  '阶级：': 'Section:',

  // What the handbook teaches
  训练手册: 'Handbook',
  出战招式: 'Battle skills',
  招式设置: 'Arrange',
  出战: 'Take',
  休息: 'Leave',
  出战招式已满: 'All four places are taken',
  在训练手册中可以学到新的招式: 'The Handbook teaches new skills',
  'Ps:拖拽图标更改技能施法顺序': 'Drag a skill to cast it earlier or later',
  '通关<color=#ff7866>${0}关</c>，激活<color=#61f2ba>训练手册</c>技能后解锁':
    'Opens after <color=#ff7866>stage ${0}</c>, with a skill from the <color=#61f2ba>Handbook</c>',
  '招 式': 'Skill',
  主动效果: 'Active',
  被动效果: 'Passive',
  '【基础属性】': 'Values',
  '学 习': 'Learn',
};
