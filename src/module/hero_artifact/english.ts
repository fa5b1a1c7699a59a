export default {
  '玩 具': 'Toy',
  暂无玩具: 'No toys yet',
  玩具机里可以做出新玩具: 'The toy maker makes new ones',
  同名玩具: 'Same Toy',
  同名玩具不足: 'You need more toys of this kind',
  '购 买': 'Buy',
  '【专属属性】': 'For One Hero',
  '仅对${0}有效': '${0}',
  升星成功: 'New Star!',
};
