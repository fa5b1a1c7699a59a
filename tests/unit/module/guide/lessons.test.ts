import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { GuideStepLO } from '#config/table/guide';
import { UIMgr } from '#framework/view/UIMgr';
import { ExpressionParser } from '#module/guide/ExpressionParser';
import { guideConditionsRegiste } from '#module/guide/GuideConditions';
import { LogMgr } from '#runtime/LogMgr';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { openStage } from '../common/view/stage';

beforeAll(() => {
  vi.spyOn(LogMgr, 'log').mockReturnValue();
  readGame(main, preload);
});
beforeEach(openStage);

it('no guide step shows while the crystal animation plays', () => {
  const parser = new ExpressionParser();
  guideConditionsRegiste(parser, {
    serverGuideInfo: {},
    setGuideInfo: () => {},
    isAdventureEventTiggered: () => false,
  });
  const tower = { isPlayingAnimation: true };
  vi.spyOn(UIMgr.Ins, 'getView').mockImplementation((name) =>
    String(name) === 'CrystalTowerMainView' ? (tower as never) : undefined,
  );
  const open = ['MainView', 'CrystalTowerMainView'];
  vi.spyOn(UIMgr.Ins, 'isOpenAndShowed').mockImplementation((name) => open.includes(String(name)));
  // Steps whose condition holds and whose target isn't reached yet.
  const shownSteps = () =>
    GuideStepLO.store
      .getValues()
      .filter(({ condition, target }) => parser.run(condition) && !(target && parser.run(target)));
  expect(shownSteps().map(({ id }) => id)).toEqual([]);
  tower.isPlayingAnimation = false;
  expect(shownSteps().length).toBeGreaterThan(0);
});
