import * as kit from '#assets/component/index';
import type { GoodsCellData } from '#component/ui/row/GoodsCell';
import { Ladder } from '#component/ui/row/Ladder';
import { RowState } from '#component/ui/row/RowState';
import type { TaskRowData } from '#component/ui/row/TaskRow';
import type { NodeSpec } from '#engine/prefab/build';
import type { Node } from '#engine/scene/Node';
import { i18n } from '#framework/runtime/i18n';
import { PopMgr } from '#framework/view/PopMgr';
import { coins, fillList, fillTabs, gems, part, thing } from './fill';

const { Open, Ready, Done, Locked } = RowState;

/** Lists whose rows have states: each of them shows. */
export const lists: Record<string, () => NodeSpec['children']> = {
  tasks: () => [
    kit.fullPanel(
      'taskPanel',
      '每日任务',
      [
        kit.ladder('ladder', 5, { top: 72, size: [576, 164] }),
        kit.wideList('tasks', { cell: kit.taskRow('task', 576), top: 256, bottom: 32 }),
      ],
      { side: kit.bookmarks('bookmarks') },
    ),
  ],
  shop: () => [
    kit.fullPanel('shopPanel', '黑 市', [
      kit.tabBar('shopTabs', 4, { top: 72 }),
      kit.wideList('goods', { cell: kit.goodsCell('good'), top: 168, bottom: 132 }),
      kit.costButton('btn_refresh', '刷 新', { kind: 'blue', size: [184, 84], right: 32, bottom: 32 }),
    ]),
  ],
};

const tap = () => PopMgr.Ins.show('OK');

const tasks = (): TaskRowData[] => [
  { state: Ready, words: i18n('完成 3 次竞技场挑战'), reward: gems(50), value: 3, most: 3, onTap: tap },
  { state: Open, words: i18n('将任意宠物升级 10 次'), reward: thing(6, 800), value: 4, most: 10, onTap: tap },
  {
    ...{ state: Open, reward: thing(2, 5), value: 0, most: 1, onTap: tap },
    words: i18n('通关任意地下城的第三层并且不损失任何一名宠物'),
  },
  { state: Open, words: i18n('累计在线 60 分钟'), reward: coins(12_000), value: 42, most: 60 },
  { state: Done, words: i18n('登录游戏'), reward: thing(0, 1), note: i18n('奖励已领取') },
  { state: Locked, words: i18n('参加一次联盟战'), reward: thing(1, 1), note: i18n('通关第 12 章解锁') },
  { state: Done, words: i18n('登录游戏'), reward: thing(3, 1), action: i18n('已领取') },
];

const goods = (): GoodsCellData[] => [
  { state: Ready, good: thing(0, 10), note: i18n('限购:0/1'), discount: i18n('7.5折'), cost: gems(900) },
  { state: Open, good: thing(4, 5), note: i18n('限购:2/5'), cost: gems(120) },
  { state: Open, good: thing(6, 2000), discount: i18n('8折'), cost: coins(32_000) },
  { state: Open, good: thing(1, 20), timeLeft: 18_753, cost: gems(1500) },
  { state: Done, good: thing(2, 3), note: i18n('限购:5/5') },
  { state: Locked, good: thing(7, 1), note: i18n('通关第 12 章解锁') },
  ...[8, 9, 10].map((i): GoodsCellData => ({ state: Open, good: thing(i, i), cost: coins(8000 * i) })),
];

export const liveLists: Record<string, (page: Node) => void> = {
  tasks: (page) => {
    fillTabs(page, 'bookmarks', [{ text: '每日任务' }, { text: '每周任务' }, { text: '成就' }]);
    fillList(page, 'tasks', tasks());
    part(page, 'ladder', Ladder).data = {
      ...{ value: 65, caption: i18n('日活跃'), onTap: tap },
      steps: [Done, Done, Ready, Locked, Locked].map((state, i) => ({ at: (i + 1) * 20, state })),
    };
  },
  shop: (page) => {
    fillTabs(page, 'shopTabs', [
      { text: '黑市商店' },
      { text: '神秘商店' },
      { text: '皮肤商店' },
      { text: '荣耀商店' },
    ]);
    fillList(page, 'goods', goods());
  },
};
