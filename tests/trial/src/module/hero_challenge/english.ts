/** Source text to English. */
export default {
  邻里切磋: 'Neighbours',
  '积分 ${0} · 第${1}名': 'Points: ${0} · place ${1}',
  还没有邻居: 'No neighbours yet',
  你赢了: 'You beat him',
  你输了: 'He beat you',
  还没有交过手: 'You have never fought',
  礼物已经在路上了: 'Your gift is on its way',
} as Record<string, string>;
