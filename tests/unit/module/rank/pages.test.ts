import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Label } from '#engine/text/Label';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonRankAndRewardPanelViewType } from '#module/rank/RankEnumType';
import { RankModule } from '#module/rank/RankModule';
import { CommonRankAndRewardPanel } from '#module/rank/views';
import { BaseInfo_GameDef_S2C, CommonRankItem_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { GetCommonRankR_Ranking_S2C, RankingType } from '#proxy/proto/RankingProto';
import { clock } from '#runtime/Clock';
import { find, openStage, show, textOf } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const { RANK, REWARD } = CommonRankAndRewardPanelViewType;

let line: FakeLine;

beforeEach(() => {
  openStage();
  line = new FakeLine();
});
afterEach(() => {
  UIMgr.Ins.close(CommonRankAndRewardPanel, false);
  RankModule.Ins.onExitGame();
  vi.restoreAllMocks();
});

/** Answers the latest request: the player has this place. */
async function answer(rank: number): Promise<void> {
  const playerBaseInfo = Object.assign(new BaseInfo_GameDef_S2C(), { playerId: 7, name: 'Anna' });
  const selfRank = Object.assign(new CommonRankItem_GameDef_S2C(), { rank, key: 5, playerBaseInfo });
  line.receive(new GetCommonRankR_Ranking_S2C(), { selfRank }, line.sent.at(-1)?.[2]);
  await clock.advance(50);
}

it('the own row shows only with the answer for its list: before, it would be that of another list', async () => {
  const open = (rankType: RankingType) =>
    show(CommonRankAndRewardPanel, { viewConfig: [{ viewType: RANK, rankType }] });
  for (const [i, rankType] of [RankingType.RankingTypeFightCap, RankingType.RankingTypeChampion].entries()) {
    await open(rankType);
    await vi.waitUntil(() => line.sent.length > i);
    const row = find('selfRank');
    expect(row.activeInHierarchy).toBe(false);
    await answer(11 + i);
    expect(row.activeInHierarchy).toBe(true);
    expect(row.find('rankTxt')?.getComponent(Label)?.string).toBe(String(11 + i));
    UIMgr.Ins.close(CommonRankAndRewardPanel, false);
  }
});

it('the page of rewards names the own place only once it is known', async () => {
  const rankType = RankingType.RankingTypeChampion;
  await show(CommonRankAndRewardPanel, { viewConfig: [{ viewType: REWARD, rankType }] });
  await vi.waitUntil(() => line.sent.length > 0);
  expect(textOf('lb_selfRank')).toBe('');
  await answer(0);
  expect(textOf('lb_selfRank')).toBe('未上榜');
});
