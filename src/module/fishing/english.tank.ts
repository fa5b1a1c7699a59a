/** What the screens of the tank and of the orders say. */
export const tankEnglish = {
  鱼缸详情: 'Your Tank',
  水族馆: 'Aquarium',
  批量出售: 'Sell Several',
  鱼缸还是空的: 'The tank is still empty',
  橙色和更好的鱼会搬进来: 'Orange fish and better ones move in',
  '出 售': 'Sell',

  批量出售鱼: 'Sell Fish',
  暂无匹配鱼: 'No such fish',
  出售后可获得: 'You get',
  '是否出售${0}，价格为${1}鱼币': 'Sell ${0} for ${1} fish coins?',
  '是否出售这${0}条鱼，价格为${1}鱼币': 'Sell these ${0} fish for ${1} fish coins?',

  '当前鱼缸容量已满，需要先售出才能放入': 'The tank is full: sell a fish to make room for this one',
  没有鱼在等待: 'No fish is waiting',
  更换: 'Swap',
  详情: 'Details',
  '当前钓中:${0}': 'On the hook: ${0}',
  '拥有${0}: ${1}/${2}': '${0}: ${1}/${2}',
  '是否将${0}更换为${1}，并出售${2}': 'Sell ${2} and let ${1} move in?',

  鱼缸升级: 'A Larger Tank',
  鱼缸已满级: 'Top Level',
  当前鱼缸已满级: 'The tank has its top level',

  每日订单: 'Orders of the Day',
  后自动刷新订单: 'until new orders come',
  暂无订单: 'No orders',
  新的订单很快就到: 'New ones are on their way',
  不喜欢的订单可以换一张: "Exchange an order you don't like",
  任务尚未完成: "This order isn't complete yet",
  任务已完成无法刷新: "A complete order can't be exchanged",
  订单刷新券不足: 'Not enough order tickets',
  是否确定消耗: 'Spend',
  '来进行订单刷新？': 'on another order?',
};
