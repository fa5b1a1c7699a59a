/** Source text to English. */
export default {
  伙伴的邀请: 'Friends Wanted',
  免费礼包: 'For Free',
  '兑换${0}': 'Swap for ${0}',
  兑换消耗: 'It takes',
  '剩余兑换次数${0}': '${0} left',
  '限购:${0}/${1}': '${0}/${1} had',
  已换取: 'You have had all of it',
  道具不足: 'You have too little for this',
  不足: ': not enough',
  已拥有: 'You have it already',
  '兑换？': 'for this?',
};
