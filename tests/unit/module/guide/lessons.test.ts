import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { GuideFlowLO, GuideStepLO } from '#config/table/guide';
import { UIMgr } from '#framework/view/UIMgr';
import { ExpressionParser } from '#module/guide/ExpressionParser';
import { guideConditionsRegiste } from '#module/guide/GuideConditions';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { LogMgr } from '#runtime/LogMgr';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { openStage } from '../common/view/stage';

beforeAll(() => {
  vi.spyOn(LogMgr, 'log').mockReturnValue();
  readGame(main, preload);
});
beforeEach(openStage);

function parserFor(serverGuideInfo: Record<string, number>): ExpressionParser {
  const parser = new ExpressionParser();
  guideConditionsRegiste(parser, {
    serverGuideInfo,
    setGuideInfo: () => {},
    isAdventureEventTiggered: () => false,
  });
  return parser;
}

it('no guide step shows while the crystal animation plays', () => {
  const parser = parserFor({});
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

it('players who skip the first lesson still see where to tap, as the first fight never ends otherwise', () => {
  vi.spyOn(UIMgr.Ins, 'isOpenAndShowed').mockImplementation((name) =>
    /^(Main|HangUp)View$/.test(String(name)),
  );
  vi.spyOn(HangUpModule.Ins, 'isClickTimeout').mockReturnValue(true);
  const finished: Record<string, number> = { 1: 1 };
  const parser = parserFor(finished);
  const dueSteps = GuideFlowLO.store
    .getValues()
    .filter(({ id, condition, finish }) => !finished[id] && parser.run(condition) && !parser.run(finish))
    .flatMap(({ steps }) => [...(steps ?? [])].map((id) => GuideStepLO.get(id)))
    .filter((step) => step && !step.storyID && parser.run(step.condition));
  expect(dueSteps.map((step) => step?.toucharea)).toEqual([expect.stringContaining('getBattleRolePos()')]);
});

it.each([
  [true, 'btnUse'],
  [false, 'getItemInHangupTorchView'],
])(
  'the lesson about torches never leads to the button that buys more; can be lit: %s',
  (canLight, wanted) => {
    vi.spyOn(UIMgr.Ins, 'isOpenAndShowed').mockImplementation((name) => String(name) === 'HangupTorchView');
    vi.spyOn(UIMgr.Ins, 'getView').mockReturnValue({ canLight } as never);
    const parser = parserFor({});
    const next = GuideStepLO.store
      .getValues()
      .find(({ condition, target }) => condition && parser.run(condition) && !parser.run(target));
    expect(next?.toucharea).toContain(wanted);
  },
);
