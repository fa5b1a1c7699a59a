export default {
  // The team
  '宠 物': 'Pets',
  布阵: 'Team',
  图鉴: 'Book',
  上阵宠物: 'Add a pet',
  '战力:': 'Power: ',
  升级: 'Level up',
  '升级${0}次': 'Up ${0} levels',
  进阶: 'Advance',
  已满级: 'Top level',
  英雄等级不能高于召唤师等级: 'No hero outgrows the summoner',
  英雄等级不能高于主公等级: 'No hero outgrows the summoner',
  请去获取宠物后再前来布阵: 'Get another pet first',

  该英雄不存在: 'This hero is gone',
  该英雄已上阵: 'This hero is in the team',

  // The trainer
  '升 星': 'Add a Star',
  升星: 'Stars',
  变身: 'Form',
  衣柜: 'Skins',
  全部属性: 'All values',
  英雄已满级: 'Top level reached',
  '升${0}级': 'Up ${0} levels',
  '升至第${0}阶可解锁该技能': 'Opens in section ${0}',

  // Stars and awakenings
  英雄已满星: 'All stars won',
  '转 换': 'Exchange',
  没有对应碎片宝箱: "You have no universal shards of this hero's colour",
  当前无碎片可进行转换: 'There are no shards to exchange',
  技能觉醒: 'Awaken',
  觉醒: 'Awaken',
  '拥有${0}<color=#ee473d>${1}个，</color>\n${2}还需要${3}个${4}':
    '${0}: <color=#ee473d>${1}</color>\n${2}: ${3} more needed of ${4}',
  '${0}：': '${0}:',
  '星级：': 'Stars:',

  // Sections, and how somebody has grown
  英雄升阶: 'Next Section',
  '突 破': 'Advance',
  '品阶：': 'Section:',
  '等级上限：': 'Top level:',
  点击空白处关闭: 'Tap anywhere to close',
  解锁新技能: 'A new skill',
  英雄阶数不能高于主公阶数: "The summoner's section must be higher first",

  // All heroes, and what becomes of chips
  '宠 物 库': 'All Pets',
  招募可以获得新的宠物: 'New pets come by recruiting',
  可合成: 'Ready',
  上阵: 'Team',
  '碎片不足，可进行招募或者参加活动获取相关碎片': 'Too few shards. Recruiting and events bring more',
  '碎 片 转 换': 'Exchange Shards',
  '拥有${0}<color=#ee473d>${1}</color>个，可兑换红色碎片<color=#ee473d>${1}</color>个':
    '${0}: <color=#ee473d>${1}</color>\nThey become as many red shards',
  '该碎片可能会用于后续的宠物改造，请确认是否继续':
    'These shards may be of use later, when pets change their form. Exchange them all the same?',
};
