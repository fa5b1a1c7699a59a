import { beforeEach, expect, it, vi } from 'vitest';
import { HeroArtifactLO } from '#config/table/gear';
import { failAll } from '#extension/socket/RequestWaiter';
import type { RewardList } from '#framework/service/entity/RewardList';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { HeroArtifactModule } from '#module/hero_artifact/HeroArtifactModule';
import { LostAnswers } from '#module/net/LostAnswers';
import { ToyMakerModule } from '#module/toyMaker/ToyMakerModule';
import { ToyMakerView } from '#module/toyMaker/views';
import { HeroArtifact_GameDef_S2C, SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { MakeToyR_ToyMaker_S2C } from '#proxy/proto/ToyMakerProto';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { openStage, show } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

let line: FakeLine;
beforeEach(() => {
  readGame(main, preload);
  openStage();
  line = new FakeLine();
});

it.each([
  [9, ['btn_1']],
  [10, ['btn_10']],
])('with %i tickets the red dot is on the button for the most toys that they pay for', async (num, names) => {
  const dots: string[] = [];
  vi.spyOn(NoticeMgr.Ins, 'addNoticeImg').mockImplementation(({ name }) => void dots.push(name));
  BagModule.Ins.updateItemInfo([{ code: ToyMakerModule.Ins.costOf(1)?.[1] ?? 0, num }]);
  await show(ToyMakerView);
  expect(dots).toEqual(names);
  UIMgr.Ins.close(ToyMakerView, false);
  vi.restoreAllMocks();
});

it('shows the reward for the number of toys also if the answer gets lost', () => {
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue();
  const ticket = ToyMakerModule.Ins.costOf(1)?.[1] ?? 0;
  BagModule.Ins.updateItemInfo([{ code: ticket, num: 1 }]);
  ToyMakerModule.Ins.claim(10);
  failAll(line.sent[0][2], { reason: 'closed' });
  BagModule.Ins.updateItemInfo([{ code: ticket, num: 6 }]);
  LostAnswers.Ins.onReloaded();
  const [[, , shown]] = open.mock.calls as unknown as [[unknown, unknown, { entityList: RewardList }]];
  expect(shown.entityList.entites.map(({ code, num }) => [code, num])).toEqual([[ticket, 5]]);
  vi.restoreAllMocks();
});

it('doesn’t show new toys a second time if another answer was lost before', () => {
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue();
  ToyMakerModule.Ins.onLoad();
  HeroArtifactModule.Ins.setToys([], []);
  ToyMakerModule.Ins.claim(10);
  failAll(line.sent[0][2], { reason: 'timeout' });
  const [{ code }] = HeroArtifactLO.store.getValues();
  const toy = Object.assign(new HeroArtifact_GameDef_S2C(), { uuid: 'new', code, num: 1 });
  const clientReward = new SClientReward_GameDef_S2C();
  clientReward.heroArtifacts.add(toy);
  line.receive(new MakeToyR_ToyMaker_S2C(), { clientReward });
  expect(open).toHaveBeenCalledOnce();
  HeroArtifactModule.Ins.setToys([toy], []);
  LostAnswers.Ins.onReloaded();
  expect(open).toHaveBeenCalledOnce();
  vi.restoreAllMocks();
});
