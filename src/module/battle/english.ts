/** Source text to English. */
export default {
  战斗录像: 'Replay',
  切磋: 'Friendly fight',
  测试战斗: 'Test battle',
};
