export default {
  // The team
  '宠 物': 'Heroes',
  添加宠物: 'Add a hero',
  '战力:': 'Power: ',
  升级: 'Level Up',
  '升级${0}次': 'Level Up ×${0}',
  进阶: 'Advance',
  英雄等级不能高于召唤师等级: 'Level up the summoner first',
  英雄等级不能高于主公等级: 'Level up the summoner first',
  请去获取宠物后再前来布阵: 'Get another hero first',

  该英雄不存在: 'This hero is gone',
  该英雄已上阵: 'This hero is already in the team',

  // The training screen
  '升 星': 'Add Star',
  升星: 'Stars',
  '玩家等级达到${0}级才能升星': 'Reach player level ${0} first',
  '玩家${0}级可升星': 'At Player Level ${0}',
  变身: 'Form',
  衣柜: 'Skins',
  全部属性: 'All Stats',
  英雄已满级: 'Max level reached',
  '升${0}级': 'Level Up ×${0}',
  '升至第${0}阶可解锁该技能': 'Opens at tier ${0}',

  // Stars and awakenings
  英雄已满星: 'Max stars reached',
  '转 换': 'Exchange',
  没有对应碎片宝箱: "You have no universal shards of this hero's colour",
  当前无碎片可进行转换: 'No shards to exchange',
  技能觉醒: 'Awaken',
  觉醒: 'Awaken',
  '拥有${0}<color=#ee473d>${1}个，</color>\n${2}还需要${3}个${4}': '${0}: ${1}\nStill needed: ${3} × ${4}',
  '${0}：': '${0}:',
  '星级：': 'Stars:',

  // The next section, and the screens after an upgrade
  英雄升阶: 'Next Tier',
  '突 破': 'Advance',
  '品阶：': 'Tier:',
  '等级上限：': 'Max level:',
  点击空白处关闭: 'Tap anywhere to close',
  解锁新技能: 'A new skill',
  英雄阶数不能高于主公阶数: 'Advance the summoner first',

  // The hero bag, and the exchange of chips
  '宠 物 库': 'All Heroes',
  '宠物@all': 'All Heroes',
  招募可以获得新的英雄: 'Summon to get new heroes',
  可合成: 'Ready',
  上阵: 'Team',
  '碎片不足，可进行招募或者参加活动获取相关碎片': 'Not enough shards. Summoning and events bring more',
  '碎 片 转 换': 'Exchange Shards',
  '拥有${0}<color=#ee473d>${1}</color>个，可兑换红色碎片<color=#ee473d>${1}</color>个':
    '${0}: ${1}\nEach becomes a random red shard',
  '该碎片可能会用于后续的宠物改造，请确认是否继续':
    'You may need these shards later to transform heroes. Exchange them anyway?',
};
