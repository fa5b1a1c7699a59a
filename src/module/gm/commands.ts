/*
 * Builds the list of commands whose rows GMCommandItem draws and which runCommand carries out.
 * Texts from a row's fields replace ${0} and ${1} in the template by position and unescaped, so
 * either the template or the typed text must bring the quotes that the JSON needs. An entry with
 * no name of its own is sent as AddRewards: the one for items, with its default texts, sends
 * {"rewards": "[[3, 30000001, 1000]]"}. Captions are also keys for favourites and cached texts, so
 * a changed caption loses touch with what was stored under the old one.
 */
import { HeroLO } from '#config/table/heroes';
import { TaskLO } from '#config/table/tasks';
import { Experience } from '#proxy/proto/ExpProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { commands, GMTab } from './GMCommandVo';

/** The code, if the table has it; else the table's first one. */
const codeIn = (table: { store: { getKeys(): unknown[] } }, code: number) => {
  // The type of the keys is left open, and includes compares strictly: without Number, a key
  // "300094" would not match the code 300094. The calls in the list below run once, while this
  // module is first evaluated, so the defaults reflect the keys that the store lists at that
  // moment and don't follow later changes.
  const codes = table.store.getKeys().map(Number);
  // With the keys 7 and 9, the code 9 gives "9" and the code 5 gives "7". An empty table has no
  // first key, so the code 5 comes back as "5" and the field still gets a default. The ?? keeps a
  // first key of 0, which || would skip. The result is text because it becomes the default of an
  // edit box.
  return String(codes.includes(code) ? code : (codes[0] ?? code));
};

/**
 * Short names for the two tabs that entries below set. GMView opens a plain GMCommand for Things
 * but GMBattle for Battle, which inherits the list and adds its own fields for teams. An entry
 * that sets no tab leaves that choice to commands().
 */
const { Things, Battle } = GMTab;

/** The console's own commands. */
export default commands(
  { caption: '一键跨天', name: 'serverCrossDay' },
  {
    caption: '挂机跳关',
    name: 'changeHangUpSectionId',
    fields: [
      ['关卡', '20'],
      ['回合', '1'],
    ],
    template: '{"sectionId": ${0},"round": ${1}}',
  },
  {
    caption: '完成指定任务',
    name: 'doneTaskItem',
    fields: [['taskCode', codeIn(TaskLO, 300094)]],
    template: '{ "taskCode": ${0}}',
  },
  { caption: '清除指引', name: 'UnsetGuideInfo', fields: [['flowID', '100']], template: '{"guide": ${0}}' },
  { caption: '切换语言', name: 'switchLanguage' },
  { caption: '性能面板', name: 'showProfiler' },
  { caption: '模拟掉线', name: 'testoffline' },
  { caption: '剧情', name: 'storyTest', fields: [['剧情ID', '10001']] },
  { caption: '清空英雄背包（要重登）', name: 'ClearHeroBag' },
  { caption: '加好友', name: 'addFriend', fields: [['id']] },
  { caption: '敏感词检测', name: 'sensitiveCheck', fields: [['context']] },
  { caption: '打开活动', name: 'openActivityView', fields: [['活动code']] },
  { caption: '完成活动任务', name: 'finishTask', fields: [['code']], template: '{ "code": ${0}}' },
  { caption: '迷宫跳关', name: 'passMine', fields: [['第几关']] },
  { caption: '迷宫重置', name: 'resetMine' },
  { caption: '爬塔跳关', name: 'setChampionNum', fields: [['num']], template: '{"num": ${0}}' },
  { caption: '峡谷跳关外挂', name: 'setCanyonSectionId', fields: [['关卡数']], template: '${0}' },
  {
    caption: '设置挑战次数外挂',
    name: 'setCanyonChallengeNum',
    fields: [['次数', '20']],
    template: '${0}',
  },
  {
    caption: '工会副本挑战次数',
    name: 'addGuildTranscriptHuntTimes',
    fields: [['times', '5']],
    template: '{"times": ${0}}',
  },
  {
    caption: '排行榜挑战次数',
    name: 'addWorldKingBattleTimes',
    fields: [['times', '10']],
    template: '{ "times": ${0}}',
  },
  { caption: '日常副本挑战次数', name: 'addDailyFortressTimes' },
  { caption: '公会副本挑战次数', name: 'addGuildTranscriptChallengeTimes' },
  { caption: '已报名公会全部成员报名', name: 'enrollGuildPlayer' },
  { caption: '开着的服所有公会报名', name: 'forceEnrollGuild' },
  { caption: '公会站调试外挂', name: 'modifyOffsetTime' },
  { caption: '排位赛加挑战次数', name: 'addQualifyingChallengeTimes', fields: [['次数', '1']] },
  { caption: '排位赛设置等级', name: 'setQualifyingLevel', fields: [['等级']] },
  { caption: '强制显示排位赛入口', name: 'showQualifyingEntrance' },
  { caption: '加鱼品质', name: 'addColorAllFish', fields: [['color', '2']], template: '{ "color": ${0}}' },
  { caption: '下条鱼', name: 'fishingNextFishCode', fields: [['code', '0']], template: '${0}' },
  { caption: '连续钓鱼', name: 'oneKeyFishing' },

  {
    tab: Things,
    caption: '添加英雄',
    fields: [
      ['code', codeIn(HeroLO, 41030041)],
      ['数量', '1'],
    ],
    template: '{"rewards": "[[4, ${0}, ${1}]]"}',
  },
  {
    tab: Things,
    caption: '添加道具',
    fields: [
      ['code', '30000001'],
      ['数量', '1000'],
    ],
    template: '{"rewards": "[[3, ${0}, ${1}]]"}',
  },
  {
    tab: Things,
    caption: '添加货币',
    fields: [
      ['code', String(Currency.EPropertyTypeDiamond)],
      ['数量', '100000'],
    ],
    template: '{"rewards": "[[1, ${0}, ${1}]]"}',
  },
  {
    tab: Things,
    caption: '增加经验',
    name: 'addExp',
    fields: [
      ['code', String(Experience.EExpTypePlayer)],
      ['数量', '1000000'],
    ],
    template: '{"code": ${0}, "num":${1}}',
  },
  {
    tab: Things,
    caption: '增加资源',
    name: 'AddRewards',
    fields: [['json资源', '"[[3,30000001,999999],[3,30000002,1],[1,2,999999]]"']],
    template: '{"rewards": ${0}}',
  },
  {
    tab: Things,
    caption: '装备材料',
    fields: [
      [
        '材料',
        '"[[3,30000003,999999],[1,2,999999],[3,30000004,999999],[3,30000042,999999],[3,30000029,999999]]"',
      ],
    ],
    template: '{"rewards": ${0}}',
  },
  { tab: Things, caption: '一键英雄999', name: 'UpHeroMax', template: '{}' },
  { tab: Things, caption: '直接上阵', name: 'addKind' },
  { tab: Things, caption: '全套N星英雄', name: 'allNStartHero', fields: [['start', '1']] },
  { tab: Things, caption: '全套N星玩具', name: 'allNStartArtifact', fields: [['颜色', '3']] },
  { tab: Things, caption: '全套N级符文', name: 'allRune', fields: [['等级', '1']] },
  { tab: Things, caption: '全套神器', name: 'addAllMagical', fields: [['数量', '1']] },
  { tab: Things, caption: '全套N星装备', name: 'allNStartEquip', fields: [['星级']] },
  { tab: Things, caption: '全套指定星级新装备', name: 'allNStartNewEquip', fields: [['星级']] },
  {
    tab: Things,
    caption: '增加英雄装备',
    name: 'addHeroEquip',
    fields: [['code', '80300101']],
    template: '{"code": ${0}, "num": 1}',
  },

  { tab: Battle, caption: '加速', name: 'setSpeed', fields: [['速度', '3']] },
  { tab: Battle, caption: '挂机加速', name: 'setHangupSpeed', fields: [['速度', '3']] },
  { tab: Battle, caption: '自动火炬', name: 'autoTorch' },
  { tab: Battle, caption: '开启战斗跳过', name: 'skipBattle' },
  {
    tab: Battle,
    caption: '英雄增加属性',
    name: 'addAttr',
    fields: [
      ['pos', '1'],
      ['attrs', '[[1,100],[2,100]]'],
    ],
  },
  {
    tab: Battle,
    caption: '冒险战斗测试',
    name: 'riskTestBattle',
    fields: [
      ['关卡ID', '0'],
      ['关卡ID', '201'],
    ],
    template: '{"leftId": ${0}, "rightId":${1}}',
  },
  { tab: Battle, caption: '爬塔战斗', name: 'championTestBattle' },
);
