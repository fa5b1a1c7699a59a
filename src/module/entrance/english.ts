export default {
  '副 本': 'Challenges',
  荣耀之塔: 'Tower of Glory',
  竞技赛: 'Arena',
  野外BOSS: 'Wild Boss',
  梦境挑战: 'Dream Trials',
  峡谷守卫战: 'Canyon Guard',
  深渊迷宫: 'Deep Maze',
  排位赛: 'Ladder',
  '排名：': 'Place: ',
  '赛季结束：': 'Season ends in ',
  '${0}开启': 'Open: ${0}',
  '${0}后开启': 'Opens in ${0}',
};
