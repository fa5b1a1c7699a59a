import { beforeEach, expect, it, vi } from 'vitest';
import { HeroArtifactLO } from '#config/table/gear';
import { failAll, tellWaiters } from '#extension/socket/RequestWaiter';
import type { RewardList } from '#framework/service/entity/RewardList';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { CommonRewardView } from '#module/common/views';
import { HeroArtifactModule } from '#module/hero_artifact/HeroArtifactModule';
import { LostAnswers } from '#module/net/LostAnswers';
import { ToyMakerModule } from '#module/toyMaker/ToyMakerModule';
import { ToyMakerView } from '#module/toyMaker/views';
import { EntityType } from '#proxy/proto/CommonProto';
import {
  HeroArtifact_GameDef_S2C,
  SClientReward_GameDef_S2C,
  SReward_GameDef_S2C,
} from '#proxy/proto/GameDefProto';
import { MakeToyR_ToyMaker_S2C } from '#proxy/proto/ToyMakerProto';
import { clock } from '#runtime/Clock';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { find, openStage, show, tapAt } from '../common/view/stage';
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

it.each([0, 300])(
  'three quick taps on "again" make toys once, also if the answer takes %i ms',
  async (delay) => {
    ToyMakerModule.Ins.onLoad();
    const ticket = ToyMakerModule.Ins.costOf(1)?.[1] ?? 0;
    BagModule.Ins.updateItemInfo([{ code: ticket, num: 9 }]);
    const answer = () => {
      const [, , args] = line.sent.at(-1)!;
      const clientReward = new SClientReward_GameDef_S2C();
      const reward = { type: EntityType.EEntityTypeItem, code: ticket, num: 1 };
      clientReward.items.add(Object.assign(new SReward_GameDef_S2C(), reward));
      line.receive(new MakeToyR_ToyMaker_S2C(), { clientReward }, args);
      tellWaiters(args, (waiter) => waiter.reply(new MakeToyR_ToyMaker_S2C()));
    };
    ToyMakerModule.Ins.make(1);
    answer();
    await vi.waitFor(async () => {
      await clock.advance(500);
      expect(find('sure_btn').activeInHierarchy).toBe(true);
    });
    const place = find('sure_btn').toWorld({ x: 0, y: 0 });
    const tap = () => {
      tapAt(place);
    };
    tap();
    clock.after(delay, answer);
    for (let taps = 1; taps < 3; taps++) {
      await clock.advance(200);
      tap();
    }
    expect(line.sent.map(([name]) => name)).toEqual(['MakeToy', 'MakeToy']);
    UIMgr.Ins.close(CommonRewardView, false);
  },
);
