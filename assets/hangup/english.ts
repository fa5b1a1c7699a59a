/** Source text to English. */
export default {
  更多: 'More',
  满: 'Full',
  '第${0}关': 'Stage ${0}',
  '通关第${0}关解锁': 'Opens after stage ${0}',
  可领取: 'Claim!',
  '${0}关可领取': 'Yours at stage ${0}',
  '正在挑战第${0}波': 'fighting wave ${0}',
  '战力：${0}': 'Power ${0}',
  按钮点击频繁: 'Not so fast',
  重复战斗: 'Repeat battle',
};
