import { beforeEach, expect, it, vi } from 'vitest';
import { ServerClock } from '#core/utils/time/ServerClock';
import { CanyonModule } from '#module/canyon/CanyonModule';
import { CanyonFormationView } from '#module/canyon/views';
import { CanyonStageInfo_Canyon_S2C } from '#proxy/proto/CanyonProto';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { openStage, show, textOf } from '../common/view/stage';

const MONDAY_NOON = Date.UTC(2026, 0, 12, 12) / 1000;

beforeEach(() => {
  readGame(main, preload);
  openStage();
  vi.spyOn(ServerClock.Ins, 'serverTime').mockReturnValue(MONDAY_NOON - ServerClock.Ins.deviceZone);
});

it('says that the team is final, before the week’s round begins and during it', async () => {
  const hints: string[] = [];
  for (const isNewRound of [1, 0]) {
    CanyonModule.Ins.stageInfo = Object.assign(new CanyonStageInfo_Canyon_S2C(), { stageId: 1, isNewRound });
    await show(CanyonFormationView);
    hints.push(textOf('hint'));
  }
  expect(hints).toEqual(['开始后，本轮不能换人', '拖动可以换位置，本轮不能换人']);
});
