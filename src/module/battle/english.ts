/** Source text to English. */
export default {
  战斗录像: 'Replay',
  切磋: 'Friendly fight',
  测试战斗: 'Test battle',
  '离 开': 'Leave',
  '跳 过': 'Skip',
  特性: 'Traits',
  闪避: 'Dodged',
  占位技能名: 'Secret move',
  'x${0}': 'x${0}',
  '回合${0}': 'Round ${0}',
  '回合 ${0}/${1}': 'Round ${0}/${1}',
  '${0}倍速': '×${0} speed',
  '挑战副本前，根据敌方阵容调整己方阵容能有奇效':
    'Before a dungeon, look at the enemy’s line-up and change your own: it works wonders',
  '战斗中怒气集满可释放怒气技能，一旦释放甚至可能扭转战局':
    'Full anger unleashes a hero’s own skill, which can turn a whole battle',
  快速战斗可获得海量的高价值的奖励哦: 'Quick battles bring heaps of precious rewards',
  '冒险世界的探险，可遇见很多趣味的事情哦':
    'Whoever explores the world of adventure meets many curious things',
  '解锁进行的冒险地图，可提高挂机产出效率哦': 'Each new map of the adventure earns you more while you rest',
  '挂机收益有累计上限哦，别忘回来收菜啦': 'What you earn while away has a limit, so come back and collect it',
  '武将的星级越高，属性越强大哦': 'The more stars a hero has, the stronger it is',
  好友每天可以互赠友情点哦: 'Friends can send each other friendship points every day',
  '神器激活后，佩戴后可以在战斗中释放超炫技能哦':
    'Wear an artifact that you have awakened, and it unleashes a dazzling skill in battle',
  竞技场每天21点结算排名奖励: 'The arena pays its rank rewards at 21:00 every day',
  '找不到目标，不知道做什么？不妨跟着红点一起走哦': 'Not sure what to do next? Just follow the red dots',
  '多多收集武将，激活羁绊一飞冲天': 'Collect many heroes: their bonds will give your team wings',
};
