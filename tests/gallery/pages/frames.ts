import * as kit from '#assets/component/index';
import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import { DetailCard } from '#component/ui/row/DetailCard';
import type { NodeSpec } from '#engine/prefab/build';
import type { Node } from '#engine/scene/Node';
import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { WalletModule } from '#framework/service/WalletModule';
import { ListEvent } from '#framework/view/list/Cell';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { fillList, fillTabs, part, thing } from './fill';

const bagTabs = [
  { text: '礼包', icon: 'icon/wrapped-gift' },
  { text: '材料', icon: 'icon/package' },
  { text: '碎片', icon: 'icon/puzzle-piece' },
  { text: '玩具', icon: 'icon/teddy-bear' },
  { text: '符文', icon: 'thing/rune_blue' },
  { text: '神器', icon: 'icon/crystal-ball' },
];

const grid = () =>
  kit.wideList('things', {
    cell: kit.itemCell('thing', { side: 112 }),
    top: 184,
    bottom: 32,
  });

/** A screen of each kind, with its usual parts. */
export const frames: Record<string, () => NodeSpec['children']> = {
  page: () => [
    kit.page('bagPage', '背 包', { close: true }, [
      kit.tabBar('bagTabs', 6, { top: 70, icon: true }),
      grid(),
      kit.detailCard('detail', { list: 'things' }, '使 用'),
    ]),
  ],
  pageEmpty: () => [
    kit.page('bagPage', '背 包', { scene: 'autumn', help: true }, [
      kit.tabBar('bagTabs', 6, { top: 70, icon: true }),
      kit.wideList('things', {
        cell: kit.itemCell('thing', { side: 112 }),
        top: 184,
        bottom: 32,
        empty: kit.emptyView('还没有玩具', {
          icon: 'icon/teddy-bear',
          hint: '在玩具机里可以抓到新玩具',
          go: '前 往',
        }),
      }),
      kit.detailCard('detail', { list: 'things' }, '使 用'),
    ]),
  ],
  panel: () => [
    kit.fullPanel('fullPanel', '培 养', [kit.card('card', kit.fill([72, 32, 32, 32]))], { help: true }),
  ],
  scene: () => [
    kit.sceneScreen('sceneScreen', '招 募', 'hall', [
      kit.picture('chest', 'thing/chest', { size: [240, 240], y: -200 }),
      kit.costButton('once', '招募1次', { kind: 'blue', size: [304, 104], bottom: 130, left: 40 }),
      kit.costButton('often', '招募10次', { kind: 'gold', size: [304, 104], bottom: 130, right: 40 }),
    ]),
  ],
};

function fillWallet(page: Node): void {
  WalletModule.Ins.setCurrency(1, 1280);
  WalletModule.Ins.setCurrency(2, 862_000);
  part(page, 'resourceBar', ResourceBarComponent).setData({
    data: [
      [1, 2, true],
      [1, 1, true],
    ],
  });
}

function fillBag(page: Node, count: number): void {
  fillWallet(page);
  fillTabs(page, 'bagTabs', bagTabs);
  fillList(
    page,
    'things',
    Array.from({ length: count }, (_, i) => thing(i, [3, 12, 1, 26, 15_000, 220][i % 6])),
  );
  const [list, card] = [part(page, 'things', ScrollerListComponent), part(page, 'detail', DetailCard)];
  card.data = undefined;
  list.addListener(ListEvent.ItemTapped, (_, [index, record]) => {
    list.selectOnly(Number(index));
    card.data = { thing: record as EntityRecord };
  });
}

export const liveFrames: Record<string, (page: Node) => void> = {
  page: (page) => fillBag(page, 48),
  pageEmpty: (page) => fillBag(page, 0),
  scene: fillWallet,
};
