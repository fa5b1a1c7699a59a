import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { releases } from '#core/stage/releases';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { MomentMgr, MomentRank } from '#framework/view/MomentMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { FishingModule } from '#module/fishing/FishingModule';
import { ActView71 } from '#module/games/views';
import { HangupBattleOfflineRewardView } from '#module/hangup/views';
import { MineFormationView } from '#module/MineClearance/views';
import { NetRecontentView } from '#module/net/views';
import { ActView249Game } from '#module/snow/ActView249Game';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { activities } from '#server/game/activities/activity';
import '#server/game/activities/games/UltimateJump';
import { runActivity } from './activity/runActivity';
import { openStage, show, tap } from './common/view/stage';
import { FakeLine } from './FakeLine';

const { obstacles, games, autoPlays } = releases;
let line: FakeLine;

beforeAll(() => {
  openStage();
  ActivityModule.Ins.onLoad();
  FishingModule.Ins.onLoad();
});
beforeEach(() => {
  line = new FakeLine();
  vi.spyOn(EntityDataLoader.Ins, 'getDataLoader').mockReturnValue(undefined);
});
afterEach(() => {
  UIMgr.Ins.closeAllViewAndPanel();
  line.close();
  vi.restoreAllMocks();
});

async function jump(): Promise<void> {
  const code = ActivityType.UltimateJump;
  runActivity(code, activities.get(code)?.config, {});
  await show(ActView71, { activityCode: code });
  tap('BtnStart');
}

it.each<[string, typeof obstacles, begin: () => unknown, end: () => void]>([
  ['a game of skill', games, jump, () => UIMgr.Ins.close(ActView71)],
  [
    'the welcome after a long absence',
    obstacles,
    () => MomentMgr.Ins.show(HangupBattleOfflineRewardView, { rank: MomentRank.Welcome }),
    () => MomentMgr.Ins.clear(),
  ],
  [
    'an advertisement',
    obstacles,
    () => vi.spyOn(SDKMgr.Ins.sdk, 'isShowingAd', 'get').mockReturnValue(true),
    () => vi.restoreAllMocks(),
  ],
  [
    'the choice of a team',
    obstacles,
    () => UIMgr.Ins.open(MineFormationView, UILayerType.View),
    () => UIMgr.Ins.close(MineFormationView),
  ],
  [
    'the tap on a new login after a long absence, as the player may have gone on with another device',
    autoPlays,
    () => UIMgr.Ins.open(NetRecontentView, UILayerType.Post, { manualConnect: true }),
    () => UIMgr.Ins.close(NetRecontentView),
  ],
  [
    'automatic fishing',
    autoPlays,
    () => Object.assign(FishingModule.Ins, { hostFishing: true }),
    () => FishingModule.Ins.onExitGame(),
  ],
  [
    'the automatic merging of snowmen',
    autoPlays,
    () => Object.assign(ActView249Game.Ins, { isOpenAuto: true }),
    () => ActView249Game.Ins.onExitGame(),
  ],
])('a new release waits for %s', async (_what, conditions, begin, end) => {
  const stands = () => conditions.some((condition) => condition());
  expect(stands()).toBe(false);
  await begin();
  expect(stands()).toBe(true);
  end();
  expect(stands()).toBe(false);
});
