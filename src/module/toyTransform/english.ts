export default {
  还没有满星的玩具: 'No toy has all its stars yet',
  同名玩具可以用来升星: 'Toys of the same kind give it stars',
  还没有满星的神器: 'No artifact has all its stars yet',
  红色品质的神器可以升星: 'Red artifacts can gain stars',
  还没有可以变身的英雄: 'No hero can be transformed yet',
  满星的普通英雄可以变身: 'Ordinary heroes with all their stars can',
  '改 造': 'Improve',
  '神器的所有属性提升${0}%': 'All stats of the artifact +${0}%',
  '玩具的所有属性提升${0}%': 'All stats of the toy +${0}%',
  开始变身: 'Transform',
  完成变身: 'Take the New Form',
  '${0}正在变身': '${0} is being transformed',
  还在变身中: 'Still transforming',
  '需要放入：${0}/${1}': 'Added: ${0}/${1}',
  已经完美无缺: 'Already perfect',
  '加 速': 'Speed Up',
  看广告: 'Watch Ad',
  放弃: 'Give Up',
  '确定放弃变身？已经等待的时间和用掉的沙漏不会返还。':
    'Give up the transformation? The time and the hourglasses that went into it are lost.',
  '<color=#634237>资源100%返还，神器将失去所有改造</color>':
    '<color=#634237>All improvements are undone, and everything they cost is returned</color>',
};
