import { beforeEach, expect, it, vi } from 'vitest';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { ToyMakerModule } from '#module/toyMaker/ToyMakerModule';
import { ToyMakerView } from '#module/toyMaker/views';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { openStage, show } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

beforeEach(() => {
  readGame(main, preload);
  openStage();
  new FakeLine();
});

it.each([
  [9, ['btn_1']],
  [10, ['btn_10']],
])('with %i tickets the red dot is on the button for the most toys that they pay for', async (num, names) => {
  const dots: string[] = [];
  vi.spyOn(NoticeMgr.Ins, 'addNoticeImg').mockImplementation(({ name }) => void dots.push(name));
  BagModule.Ins.updateItemInfo([{ code: ToyMakerModule.Ins.costOf(1)?.code ?? 0, num }]);
  await show(ToyMakerView);
  expect(dots).toEqual(names);
  UIMgr.Ins.close(ToyMakerView, false);
  vi.restoreAllMocks();
});
