import { afterEach, beforeAll, expect, it, vi } from 'vitest';
import { HeroStarHandbookLO } from '#config/table/heroes';
import { UIMgr } from '#framework/view/UIMgr';
import { HandBookMainView } from '#module/hand_book/views';
import { HeroModule } from '#module/hero/HeroModule';
import { HeroCommonInfo_Hero_S2C } from '#proxy/proto/HeroProto';
import { List } from '#runtime/List';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { openStage, show, textOf } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

beforeAll(() => readGame(main, preload));
afterEach(() => {
  UIMgr.Ins.closeAllViewAndPanel();
  vi.restoreAllMocks();
});

it('opens also for those who have claimed every reward of the score', async () => {
  openStage();
  new FakeLine();
  const starTargeted = List.from(HeroStarHandbookLO.store.getValues().map(({ id }) => id));
  HeroModule.Ins.updateCommonInfo(
    Object.assign(new HeroCommonInfo_Hero_S2C(), { starExp: 1e6, starTargeted }),
  );
  await show(HandBookMainView);
  expect(textOf('collected')).toMatch(/^宠物收集：0\/\d+$/);
});
