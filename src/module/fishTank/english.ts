export default {
  '鱼 缸': 'Fish Tank',
  还没有鱼: 'No fish yet',
  点击可放入: 'Tap to add a fish',
  鱼缸达到10级开启: 'Opens at tank level 10',
  神鱼选择: 'Choose a Fish',
};
