export default {
  '上一次的结果还在路上，请稍等': 'Your last result is still on its way. One moment, please',
};
