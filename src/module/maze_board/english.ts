/** Source text to English. */
export default {
  // Skyway
  '第${0}章第${1}层': 'Ch. ${0}, Step ${1}',
  '本章每次行动消耗:': 'Each step costs:',
  只能往前探索: 'You can only go forward',
  已通关: 'Passed',
  已走完全部章节: 'You have finished every chapter',
  '恭喜获得第${0}章奖励': 'Chapter ${0} is done!',
  章节奖励: 'Chapter Rewards',
  '第${0}章': 'Chapter ${0}',
  奇遇: 'An Encounter',
  幸运事件: 'Good Luck',
  '迎 春 商 店': 'Spring Shop',
  '剩余${0}折购买次数:': '${1}% off:',
  已售罄: 'Sold out',
  '<color=#ffeb9d><outline color=#000000  width=2>接下来</color></outline>':
    '<color=#ffeb9d><outline color=#000000  width=2>Next chests (</color></outline>',
  '<color=#72fec1><outline color=#000000  width=2>${0}次</color></outline>':
    '<color=#72fec1><outline color=#000000  width=2>${0}</color></outline>',
  '<color=#ffeb9d><outline color=#000000  width=2>寻宝奖励必定翻倍</color></outline>':
    '<color=#ffeb9d><outline color=#000000  width=2>): double rewards</color></outline>',
  '<color=#ffeb9d><outline color=#000000  width=2>能以</color></outline>':
    '<color=#ffeb9d><outline color=#000000  width=2>Save </color></outline>',
  '<color=#ff6041><outline color=#000000  width=2>${0}折</color></outline>':
    '<color=#ff6041><outline color=#000000  width=2>${1}%</color></outline>',
  '<color=#ffeb9d><outline color=#000000  width=2>优惠在迷宫商店中购买</color></outline>':
    '<color=#ffeb9d><outline color=#000000  width=2> at the Spring Shop (purchases: </color></outline>',
  '<color=#ffeb9d><outline color=#000000  width=2>商品</color></outline>':
    '<color=#ffeb9d><outline color=#000000  width=2>)</color></outline>',
  // Garden
  栽培一次: 'Plant One',
  栽培十次: 'Plant Ten',
  已获得: 'Yours',
  // Trial
  年兽挑战: 'The Nian',
  '当前层数：${0}/${1}': 'Floor ${0}/${1}',
  '首领.${0}': 'Boss: ${0}',
  '年兽.${0}': 'Nian: ${0}',
  挑战完毕: 'All beaten',
  已击败: 'Beaten',
};
