import {
  emptyView,
  fullPanel,
  goodsCell,
  look,
  picture,
  resourceBar,
  row,
  skin,
  text,
  wideList,
} from '../../../../component';

export default fullPanel('ActView348ShopView', '迎 春 商 店', [
  skin('shopStage', 'stage', {
    size: [608, 140],
    top: 72,
    center: [0, undefined],
    children: [
      picture('shopKeeper', 'icon/raccoon', { size: [120, 120], x: -214 }),
      resourceBar('resourceBar', { size: [320, 50], x: 100, y: 28 }),
      row('shopTimes', { size: [380, 40], x: 100, y: -34, gap: 8 }, [
        text('time_0', '', { fontSize: 24 }),
        text('times_1', '', { fontSize: 26, color: look.gain }),
      ]),
    ],
  }),
  wideList('list', { cell: goodsCell('mazeGoods'), top: 224, bottom: 32, empty: emptyView('已售罄') }),
]);
