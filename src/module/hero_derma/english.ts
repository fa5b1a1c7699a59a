export default {
  '衣 柜': 'Skins',
  经典: 'Classic',
  获得新武将: 'A New Look!',
  '装 扮': 'Wear',
  装扮成功: 'It suits you!',
  卸下成功: 'Taken off',
};
