import * as kit from '#assets/component/index';
import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import type { GoodsCellData } from '#component/ui/row/GoodsCell';
import { Ladder } from '#component/ui/row/Ladder';
import type { OfferRowData } from '#component/ui/row/OfferRow';
import { RowState } from '#component/ui/row/RowState';
import type { TaskRowData } from '#component/ui/row/TaskRow';
import type { NodeSpec } from '#engine/prefab/build';
import type { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { i18n } from '#runtime/i18n';
import { coins, fillList, fillTabs, gems, part, thing } from './fill';

const { Open, Ready, Done, Locked } = RowState;

/** Lists whose rows show all their states. */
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
  ranks: () => [
    kit.fullPanel('rankPanel', '排行榜', [
      kit.wideList('ranks', { cell: kit.rankRow('rank'), top: 72, bottom: 164 }),
      { ...kit.rankRow('own', true), y: -474 },
    ]),
  ],
  offers: () => [
    kit.fullPanel('offerPanel', '精彩福利', [
      kit.wideList('offers', { cell: kit.offerRow('offer'), top: 72, bottom: 32 }),
    ]),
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
    state: Open,
    reward: thing(2, 5),
    value: 0,
    most: 1,
    onTap: tap,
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

interface Rank {
  place: number;
  name: string;
  value: string;
}

/** Example of a feature's cell component that fills a row of the kit. */
class RankCell extends BaseItemRender<Rank> {
  private readonly ui = this.parts({
    rank_img: GameSprite,
    rankTxt: Label,
    playerHead: PlayerHeadDataComponent,
    playerName: Label,
    server_num: Label,
    keyTxt: Label,
    valueTxt: Label,
  });

  override dataChanged(): void {
    const { ui } = this;
    const { place, name, value } = this.data;
    const medal = ['1st', '2nd', '3rd'][place - 1];
    ui.rank_img.source = medal ? `icon/${medal}-place-medal` : '';
    ui.rankTxt.string = medal ? '' : String(place);
    ui.playerHead.data = {
      baseInfo: { playerId: place, level: Math.max(9, 90 - place), avatar: 'fox' } as never,
    };
    ui.playerName.string = name;
    ui.server_num.string = 'S12';
    ui.keyTxt.string = i18n('战力');
    ui.valueTxt.string = value;
  }
}

const offers = (): OfferRowData[] => [
  { state: Ready, title: i18n('累计登录 3 天'), note: '3/3', rewards: [gems(50), thing(0, 2)], onTap: tap },
  {
    state: Open,
    title: i18n('成长礼包'),
    note: i18n('限购:0/1'),
    cost: gems(900),
    onTap: tap,
    rewards: [0, 1, 2, 3, 4, 5].map((i) => thing(i, i + 1)),
    action: i18n('购 买'),
  },
  { state: Open, title: i18n('累计登录 7 天'), note: '3/7', rewards: [thing(7, 1), coins(20_000)] },
  { state: Done, title: i18n('累计登录 1 天'), note: '1/1', rewards: [coins(5000)] },
  { state: Locked, title: i18n('通关第 12 章解锁'), rewards: [thing(5, 3)] },
];

export const liveLists: Record<string, (page: Node) => void> = {
  offers: (page) => fillList(page, 'offers', offers()),
  ranks: (page) => {
    const names = ['旅行者小满', '青柠', 'Maggy of the Bluebell Meadows', '风铃', '阿七'];
    part(page, 'ranks', ScrollerListComponent).setItemComponent(RankCell);
    fillList(
      page,
      'ranks',
      Array.from({ length: 40 }, (_, i) => ({ place: i + 1, name: names[i % 5], value: `${200 - i}.6万` })),
    );
    (page.find('own') as Node).addComponent(RankCell).data = { place: 318, name: names[0], value: '12.8万' };
  },
  tasks: (page) => {
    fillTabs(page, 'bookmarks', [{ text: '每日任务' }, { text: '每周任务' }, { text: '成就' }]);
    fillList(page, 'tasks', tasks());
    part(page, 'ladder', Ladder).data = {
      value: 65,
      caption: i18n('日活跃'),
      onTap: tap,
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
