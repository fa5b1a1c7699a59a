/** Source text to English. */
export default {
  日礼包: 'Day',
  周礼包: 'Week',
  月礼包: 'Month',
  配置无标题: 'A pack',
  '限购：${0}': 'Had: ${0}',
  '${0}元礼包': 'Pack for ¥${0}',
  '累充${0}元': '¥${0} in all',
  累充金额不足: 'Not there yet',
  找不到商品信息: 'Not for sale just now',
};
