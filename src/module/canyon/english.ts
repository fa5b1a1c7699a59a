/** Source text to English. */
export default {
  // State
  本轮还有: 'Ends in',
  下一轮还有: 'Begins in',
  '当前第${0}波': 'Wave ${0}',
  '周一~周六开启': 'Monday to Saturday',
  '距离开启还剩：': 'Opens in ',
  '还有${0}波遇到BOSS': 'Waves until the boss: ${0}',
  BOSS来了: 'Boss incoming',
  本轮全部守住了: 'You have held out to the end',
  本轮还没有人上榜: 'Nobody is on the list yet this week',
  // Actions
  '领 奖': 'Claim',
  '守 卫': 'Guard',
  '守卫第${0}波': 'Fight Wave ${0}',
  下周再来: 'Back on Monday',
  '机会 ${0}': 'Tries: ${0}',
  守卫机会: 'Canyon tries',
  '本轮已结束，周一再来吧': 'The week is over. Come back on Monday',
  '今天的机会已用完，明天再来吧': 'No tries left today. Come back tomorrow',
  // The team
  上场: 'Front',
  候补: 'Reserve',
  开始守卫: 'Begin',
  '开始守卫 (${0}/${1})': 'Begin (${0}/${1})',
  '开始后，本轮不能换人': 'Once you begin, nobody else may join this week',
  '拖动可以换位置，本轮不能换人': 'Drag to change places. Nobody else may join this week',
  '已保存，下一波生效': 'Saved for the next wave',
  至少要有一位英雄上场: 'Somebody has to fight',
  // The talents
  选一个天赋: 'Choose a Talent',
  选择天赋: 'Choose a Talent',
  换一批: 'Show Others',
  新: 'New',
} as Record<string, string>;
