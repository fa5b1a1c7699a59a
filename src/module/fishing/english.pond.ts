/** Texts of short messages that no screen of the feature owns. */
export const pondEnglish = {
  当前鱼饵不足: 'No more of this bait',
  已停止钓鱼托管: 'Auto fishing has ended',
  鱼缸已满: 'The Tank Is Full',
  鱼缸升级完成: 'The tank is one level larger',
  '鱼缸里都是更好的鱼，它留下谢礼回家了': 'Better fish fill the tank. It left a gift and swam home',
};
