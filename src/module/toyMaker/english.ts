export default {
  玩具机: 'Toy Maker',
  '玩 具 机': 'Toy Maker',
  制作1次: 'Make one',
  制作10次: 'Make ten',
  已制作: 'Made',
  '再制作${0}个玩具可领取': '${0} more toys to go',
};
