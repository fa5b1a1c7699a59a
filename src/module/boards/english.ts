/** Source text to English. */
export default {
  // Dice
  '第${0}圈': 'Lap ${0}',
  '第${0}圈@done': 'Laps: ${0}',
  '完成${0}圈可获得': 'Laps needed: ${0}',
  圈数: 'Laps',
  投1掷: 'Throw',
  投10掷: 'Throw ×10',
  集市: 'Shop',
  找不到对应活动: 'The bazaar is closed now',
  随机获得其中一种奖励: 'You get one of these',
  '当前正在行进中，不可操作': 'Still moving. One moment!',

  // The race track
  当前燃料: 'Fuel',
  活动期间挂机会获得燃料: 'Your adventure earns you fuel',
  跑一次: 'Run',
  跑十次: 'Run ×10',

  // Cards
  锦绣花牌: 'Flowers',
  新春竹牌: 'Bamboo',
  点击上方牌子进行翻转: 'Tap a card to turn it over',
  一键翻牌: 'Turn All',
  '积分+${0}': 'Points +${0}',
  已经翻开: 'Already turned over',
  '未获得最高级奖励，不可重置': 'Find the grand prize first',
  '您已经全部翻开本轮所有牌，是否进行下一轮翻牌？': 'All cards are turned over. Begin a new round?',
  '一键翻牌将直接翻开所有9张花牌，是否确认？': 'Turn over all nine cards of this round?',
  '道具不足，停止自动翻牌': 'No tokens left',
  '已经全部翻开，停止自动翻牌': 'All cards are turned over',
  '<color=#ff97ea><outline color=#000000  width=3>每翻一次消耗1个百花令，获得物品奖励和积分，且可额外获得一个豪华</color></outline>':
    '<color=#ffe9a8>Flower tokens turn over cards for gifts and points. Enough points earn a </color>',
  '<color=#fffea0><outline color=#000000  width=3>【春分福袋】</color></outline>':
    '<color=#ffffff>Spring Bag</color>',
  '<color=#ff97ea><outline color=#000000  width=3>每翻一次消耗1个竹笋令，获得物品奖励和积分。</color></outline>':
    '<color=#ffe9a8>Bamboo tokens turn over cards for gifts and points.</color>',

  // Gifts for friends
  闭月羞花: 'Fair as the moon',
  国色天香: 'Sweet as a rose',
  一笑倾城: 'A smile to die for',
  '亲密度+${0}': 'Affection +${0}',
  请先选择赠送道具: 'Choose a gift first',
  '已达到最大等级，奖励已领取': 'You have claimed all the rewards',
  亲密度不足: 'Not that fond of you yet',
  '。此女神亲密度已达最大值，后续无奖励，是否继续赠送物品？':
    "? This hero couldn't be fonder of you, so there are no more rewards.",
  '赠 送': 'Give',
  赠送: 'Give',
  '数量:${0}': '${0}',
  已完成: 'Complete',
};
