/** Source text to English. */
export default {
  '水 晶': 'Crystals',
  '开 启': 'Open',
  '开启${0}次': 'Open ${0}',
  '再开${0}次': 'Open ${0} more',
  '<color=#d7c997>还差<color=#5cfb4a>${0}积分<color=#d7c997>领取${1}</color>':
    '<color=#d7c997>Points to ${1}: <color=#5cfb4a>${0}</color>',
  暂未激活: 'Not enough points yet',
};
