import { beforeEach, expect, it, vi } from 'vitest';
import { ExpressionParser } from '#module/guide/ExpressionParser';
import { guideConditionsRegiste } from '#module/guide/GuideConditions';
import type { GuideTouchAreaRect } from '#module/guide/vos/GuideTouchArea';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { LogMgr } from '#runtime/LogMgr';
import { openStage } from '../common/view/stage';

let parser: ExpressionParser;
const finished: number[] = [];

beforeEach(() => {
  openStage();
  finished.length = 0;
  parser = new ExpressionParser();
  guideConditionsRegiste(parser, {
    serverGuideInfo: { 3: 1 },
    setGuideInfo: (flow) => finished.push(flow),
    isAdventureEventTiggered: (event) => event === 9,
  });
  parser.addFunction('yes', () => true);
  parser.addFunction('no', () => false);
  parser.addFunction('args', (args) => args);
});

it.each<[string, unknown]>([
  ['yes()||yes()&&no()', true],
  ['(yes()||yes())&&no()', false],
  ['!no()&&!(yes()&&no())', true],
  ['!no() == yes()', true],
  ["args( a , 1.5,-2 , 007x,'b,(c)' )", ['a', 1.5, -2, '007x', 'b,(c)']],
  ['args(args(1),no())', [[1], false]],
  ['getHangupPass()+1', undefined],
  ['10>=9&&9<10&&!(10<=9)', true],
  ['1==1.0', true],
  ['a!=b', true],
  ['unknownFunction(1)', undefined],
])('%s', (expression, value) => {
  const logError = vi.spyOn(LogMgr, 'logError').mockReturnValue();
  vi.spyOn(LogMgr, 'log').mockReturnValue();
  expect([parser.run(expression), parser.run(expression)]).toEqual([value, value]);
  expect(logError.mock.calls.length).toBe(expression.includes('+') ? 1 : 0);
  vi.restoreAllMocks();
});

it.each([
  ['isHangupPass(5)', [7, 0], true],
  ['isHangupPass(5)', [6, 1], true],
  ['isHangupPass(5)', [6, 0], false],
  ['isHangupPass(5,3)', [5, 4], true],
  ['isHangupPass(5,3)', [6, 0], true],
  ['isHangupPass(5,3)', [5, 3], false],
])('%s at stage and round %s: %s', (expression, [sectionId, round], value) => {
  vi.spyOn(HangUpModule.Ins, 'challengeInfo', 'get').mockReturnValue({ sectionId, round } as never);
  expect(parser.run(expression)).toBe(value);
  vi.restoreAllMocks();
});

it('functions return defaults for missing screens and items', () => {
  const answers = {
    'getUiElmPos(Nowhere,btn)': { x: 0, y: 0 },
    'getUiElm(Nowhere,btn)': undefined,
    'getBagViewTapIndex()': -1,
    'getBagViewItemIndex(5)': -1,
    'isHangupPass(1)': false,
    'isCheckItems()': true,
    'getHangupPass()': 0,
    'isGuideRecorded(3)': true,
    'isGuideRecorded(4)': false,
    'isAdventureEventTiggered(9)': true,
  };
  for (const [expression, value] of Object.entries(answers))
    expect([expression, parser.run(expression)]).toEqual([expression, value]);
  parser.run('setGuideRecorded(4)');
  expect(finished).toEqual([4]);
});

it('touch areas surround the positions that they are built from', () => {
  const area = (expression: string) => parser.run(expression) as GuideTouchAreaRect;
  const line = area('getRectByLine(getUiElmPos(a,b),getUiElmPos(a,b),5,7,10)');
  expect([line.width, line.height, line.getCenter()]).toEqual([20, 20, { x: 5, y: 7 }]);
  expect([line.touchIn({ x: 15, y: -3 }), line.touchIn({ x: 16, y: 7 })]).toEqual([true, false]);
  expect(['getScreen()', 'getScreen(0)', 'getScreen(1)'].map((text) => area(text).valid)).toEqual([
    false,
    false,
    true,
  ]);
  expect(area('getUiElmRect(Nowhere,btn)').isEmpty).toBe(true);
});
