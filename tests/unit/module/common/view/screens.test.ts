import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { HeroArtifactLO } from '#config/table/gear';
import { AvatarLO, HeroLO } from '#config/table/heroes';
import { ItemLO, PropertyColorLO } from '#config/table/items';
import { NNoticeLO } from '#config/table/messages';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { UIMgr } from '#framework/view/UIMgr';
import type { ViewRef } from '#framework/view/viewRef';
import * as views from '#module/common/views';
import { clock } from '#runtime/Clock';
import { Dictionary } from '#runtime/Dictionary';
import { fillTable, openStage, show } from './stage';

beforeEach(openStage);
afterEach(() => vi.restoreAllMocks());

fillTable(PropertyColorLO, [{ type: 1, code: 1, name: 'gems', icon: 'gem', color: 5, desc: 'shine' }]);
fillTable(ItemLO, [
  {
    id: 30000001,
    name: 'key',
    icon: 'key',
    desc: 'opens',
    color: 4,
    effect: '[[1, 1, 5]]',
    useType: 1,
    type: 9,
  },
]);
fillTable(HeroLO, [{ code: 40000001, avatarCode: 7, initStar: 3, quality: 5, color: 5 }]);
fillTable(AvatarLO, [{ code: 7, name: 'lion', avatar: 'lion', avatar3: 'lion', model: 'lion' }]);
fillTable(HeroArtifactLO, [
  { code: 90000001, name: 'kite', desc: 'flies', icon: 'kite', iconBig: 'kite', color: 5 },
]);
fillTable(NNoticeLO, [{ code: 1, type: 2, point: 1, desc: 'new' }]);

const loaders = EntityDataLoader.Ins;
const rewards = () =>
  loaders.getRewardList([
    { type: 1, code: 1, num: 5 },
    { type: 3, code: 30000001, num: 2 },
  ]);
const item = () => loaders.getDataLoader({ type: 3, code: 30000001, num: 1 });
const place = { x: 100, y: 300, z: 120, w: 120 };
const drawAgain = {
  getCost1: () => ({ type: 1, code: 1 }),
  getCost2: () => undefined,
  getTip1: () => 'again',
};

/** Data that each screen is opened with. Screens that need none are missing. */
const data: Partial<Record<keyof typeof views, () => unknown>> = {
  CommonTipsDialog: () => ({ cost: [[1, 1, 5]], adConfig: { btn_lb: 'watch', endTime: 9e9 } }),
  CommonEffectView: () => ({
    effectList: [{ type: 2, source: 'player/prefabs/effect/fightUpEffect', param: { add: 1, total: 12 } }],
  }),
  CommonRewardView: () => ({
    entityList: rewards(),
    rewardTip: 'more',
    entityListShow: rewards(),
    sweepTip: 'swept',
    mulConfig: {
      toggleTag: '',
      getTip2: () => undefined,
      ...drawAgain,
      getResourceBarData: () => [[1, 1, true]],
    },
  }),
  CommonRewardPreviewView: () => ({ entityList: rewards(), tip: 'one of these' }),
  NewHeroGetView: () => ({ code: 40000001 }),
  toyGetView: () => ({ code: 90000001 }),
  ItemDetailView: () => ({ data: item(), showAccess: true }),
  ItemSimpleDetailView: () => ({ data: item(), posInfo: place }),
  ItemSimpleDetailView_Box: () => ({ data: item(), posInfo: place }),
  ItemBuyView: () => ({ rewards: [[3, 30000001, 1]], costs: [[1, 1, 5]], canMaxBuyCount: 3 }),
  CommonBuyTimesPanel: () => ({
    hasBuyNum: 0,
    targetConfig: new Map([[1, { costs: rewards() }]]),
    itemCfg: { type: 3, code: 30000001 },
  }),
  CommonStageInfoView: () => ({
    heroList: new Map([[2, { code: 40000001, level: 3, sectionLevel: 1, dermaCode: 0 }]]),
    rewardList: [{ type: 1, code: 1, num: 5 }],
    challengeCB: () => {},
  }),
  CommonHeroInfoDetailView: () => ({
    hero: { code: 40000001, uuid: 'a', pos: 1, fightCap: 9, attr: new Dictionary() },
  }),
  CommonRulerHelperView: () => ({ content: [['Title', 1], ['line']] }),
  ModuleOpenView: () => ({ viewName: 'HangUpView' }),
  CommonResetView: () => ({ tip: 'sure?', reward: [{ type: 1, code: 1, num: 5 }], confirmCB: () => {} }),
  PlayerLevelUpPanel: () => ({ s2c: { level: 2, oldLevel: 1 } }),
};

it.each(Object.entries(views))('%s opens, fills and closes without an error', async (name, view) => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  const ref = view as ViewRef<unknown>;
  for (let round = 0; round < 2; round++) {
    await show(ref, data[name as keyof typeof views]?.());
    await clock.advance(700);
    UIMgr.Ins.close(ref);
    await clock.advance(300);
    expect(UIMgr.Ins.isOpen(ref)).toBe(false);
  }
  expect(error.mock.calls).toEqual([]);
});
