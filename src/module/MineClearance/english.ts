/** Source text to English. */
export default {
  // Card on the page of all modes
  '距离本期结束:': 'Closes in ',
  '距离下期开启:': 'Opens in ',
  // Entrance
  '前方迷宫凶险，请务必准备充分再进行挑战！': 'Danger ahead! Come well prepared.',
  '当翻开迷宫地块为地雷陷阱时，会造成伤害哦！': 'Some cells hide mines. They hurt!',
  '挑战BOSS成功，即可前往下一层探索哦！': 'Beat the boss, and the way to the next floor is open!',
  '进入次数:': 'Entries: ',
  距离本期结束: 'Closes in',
  进入闯关: 'Enter',
  // Choice of the team
  选择队伍: 'Choose a Team',
  '拖动可以换位置，出发后不能换人': 'Drag to change places. The team is fixed once you set out.',
  '出 发': 'Go',
  '出 发 (${0}/${1})': 'Go (${0}/${1})',
  还没有英雄: 'No heroes yet',
  至少要有一位英雄: 'Take at least one hero',
  '出战提示:': 'Good to know:',
  进入后不能更换英雄: 'The heroes stay the same until the end.',
  '进入时锁定英雄属性，之后在外面的变化不算数':
    'They stay as strong as they are now, whatever you change outside.',
  '同一层里，英雄的血量会带到下一场战斗': 'Wounds carry over between fights on the same floor.',
  '全部英雄倒下后，不能继续探索': 'When all have fallen, you can explore no further.',
  点击倒下的英雄可以将其复活: 'Tap a fallen hero to revive them.',
  // Grid
  '剩余时间：': 'Time left: ',
  可拖拽英雄进行更改英雄战斗顺序: 'Drag heroes to change their order',
  '第${0}层': 'Floor ${0}',
  已击杀: 'Beaten',
  '还有${0}个宝箱没有打开，去下一层就拿不到了。要走吗？':
    "Chests still closed on this floor: ${0}. You can't come back for them. Go on?",
  距离下期开启还剩: 'Opens again in',
  '大家都倒下了，先复活一位吧': 'All have fallen. Revive one first.',
  复活: 'Revive',
  '复 活': 'Revive',
  '马上站起来，带着全部生命': 'Back on their feet at once, with full life',
  '到下一层时，大家都会自己站起来': 'On the next floor everybody gets up again',
  这里已经是最后一层了: 'This is the last floor',
};
