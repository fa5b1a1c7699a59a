/** Source text to English. */
export default {
  '第${0}天可领': 'Day ${0}',
  未满足条件: 'Not there yet',
  未配置标题: 'A task',
};
