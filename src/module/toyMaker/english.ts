export default {
  玩具机: 'Toy Maker',
  '玩 具 机': 'Toy Maker',
  制作1次: 'Make 1',
  制作10次: 'Make 10',
  已制作: 'Made',
  '再制作${0}个玩具可领取': 'Toys until you can claim it: ${0}',
};
