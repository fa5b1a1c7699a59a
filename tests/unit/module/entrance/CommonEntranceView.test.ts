import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { PropertyColorLO } from '#config/table/items';
import { SDKMgr } from '#core/sdk/SDKMgr';
import type { EventTouch } from '#engine/input/EventTouch';
import { callWithin } from '#engine/input/TouchDispatcher';
import { Label } from '#engine/text/Label';
import { BtnEventType } from '#extension/components/BtnEventType';
import { GameButton } from '#extension/game/GameButton';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { JumpMgr } from '#framework/service/JumpMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { FightModeMgr } from '#module/battle/FightModeMgr';
import { fightMode } from '#module/battle/fightMode';
import type { EntranceOpenInfo } from '#module/entrance/EntranceConfigInterface';
import { ownPlace } from '#module/entrance/openInfo';
import { addEntrance, PveEntranceConfig } from '#module/entrance/PveEntranceConfig';
import { CommonEntranceView } from '#module/entrance/views';
import { RankModule } from '#module/rank/RankModule';
import { Feature } from '#proxy/proto/CommonProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { clock } from '#runtime/Clock';
import { muteLog } from '../../muteLog';
import { fillTable, find, openStage, show } from '../common/view/stage';

fillTable(
  PropertyColorLO,
  [1, 2].map((code) => ({ type: 1, code, name: '', icon: '' })),
);

const rows = PveEntranceConfig.ENTRANCE_CONFIG;
const LOCK_HINT = '通关第20关解锁';
const lockedFeatures = new Set<number>();
const toasts: string[] = [];
const enter = vi.fn();

beforeEach(() => {
  openStage();
  toasts.length = 0;
  lockedFeatures.clear();
  enter.mockClear();
  vi.spyOn(SocketMgr.Ins, 'send').mockReturnValue(undefined as never);
  vi.spyOn(PopMgr.Ins, 'show').mockImplementation((words) => void toasts.push(String(words)));
  vi.spyOn(UnlockMgr.Ins, 'checkPass').mockImplementation((feature, showTip) => {
    const allow = !lockedFeatures.has(feature);
    if (showTip && !allow) toasts.push(LOCK_HINT);
    return { allow, isCurLevelUnlock: false, ext: { tips: allow ? '' : LOCK_HINT } };
  });
});
afterEach(async () => {
  UIMgr.Ins.closeAllViewAndPanel();
  await clock.advance(500);
  PveEntranceConfig.ENTRANCE_CONFIG = rows;
  vi.restoreAllMocks();
});

async function open(): Promise<void> {
  await show(CommonEntranceView, undefined, UILayerType.FullScreen);
  await clock.advance(400);
}
const cards = () => find('entrances').children.filter(({ active }) => active);
const read =
  (name: string) =>
  (card = cards()[0]) => {
    const label = card.find(name)?.getComponent(Label);
    return label?.node.activeInHierarchy ? label.string : '';
  };
const [nameOf, first, second] = ['name_lb', 'tip1_lb', 'tip2_lb'].map(read);
const tap = (card = cards()[0]) =>
  card.getComponent(GameButton)?.dispatchEvent(BtnEventType.OnTouchTap, {} as EventTouch);

/** Sets the state that the first card shows. */
function setOpenInfo(getOpenInfo: () => EntranceOpenInfo): void {
  const champion = rows.get(Feature.Champion);
  if (champion) addEntrance({ ...champion, getOpenInfo, clickFun: enter });
}

it('modes are sorted by priority, without those that the channel blocks', async () => {
  const mode = { bg: '', noticeType: 0, battleType: 0 };
  PveEntranceConfig.ENTRANCE_CONFIG = new Map();
  for (const [moduleId, playName, priority] of [
    [7, 'sky', 2],
    [9, 'sea', 1],
    [8, 'hidden', 1],
    [5, 'cave', 2],
  ] as const) {
    lockedFeatures.add(moduleId);
    addEntrance({ ...mode, moduleId: moduleId as Feature, playName, priority });
  }
  vi.spyOn(SDKMgr.Ins, 'isModuleBlock').mockImplementation((feature) => Number(feature) === 8);
  await open();
  expect(cards().map((card) => nameOf(card))).toEqual(['sea', 'cave', 'sky']);
  expect(cards().map((card) => first(card))).toEqual(Array(3).fill(LOCK_HINT));
  tap();
  expect(toasts).toEqual([LOCK_HINT]);
});

it.each<[string, EntranceOpenInfo, lines: string[], isEntered: boolean, words?: string]>([
  ['open', { isOpen: true, tip1: 'a', tip2: 'b' }, ['a', 'b'], true],
  ['a long season', { isOpen: true, nextStageDtPR: 'ends ', nextStageDt: 90_000 }, ['ends 1天1时', ''], true],
  [
    'the last day of a season',
    { isOpen: true, nextStageDtPR: 'ends ', nextStageDt: 86_400 },
    ['ends 24:00:00', ''],
    true,
  ],
  ['closed', { isOpen: false, tip1: 'a', tip2: 'b' }, ['a', ''], false, '暂未开启'],
  ['closed, with a countdown', { isOpen: false, nextStageDt: 61 }, ['00:01:01', ''], false, '00:01:01后开启'],
  [
    'closed, but still accessible',
    { isOpen: false, isForceOpen: true, nextStageDt: 61, tip2: 'b' },
    ['00:01:01', ''],
    true,
  ],
  [
    'closed, with a countdown in the second line',
    { isOpen: false, forceShowTips2: true, tip1: 'a', tipsPreStr: 'in ', tips2Dt: 90_000 },
    ['a', 'in 25:00:00'],
    false,
    '暂未开启',
  ],
])('the card of a mode: %s', async (_, info, lines, isEntered, words) => {
  setOpenInfo(() => info);
  await open();
  expect([first(), second()]).toEqual(lines);
  tap();
  expect([enter.mock.calls.length, toasts]).toEqual([Number(isEntered), words ? [words] : []]);
});

it('reads a mode’s state again when its countdown ends', async () => {
  const stages: EntranceOpenInfo[] = [
    { isOpen: false, nextStageDtPR: 'opens ', nextStageDt: 2 },
    { isOpen: true, nextStageDtPR: 'ends ', nextStageDt: 60 },
  ];
  let stage = 0;
  setOpenInfo(() => stages[stage]);
  await open();
  await clock.advance(1000);
  expect(first()).toBe('opens 00:00:01');
  stage = 1;
  await clock.advance(1000);
  expect(first()).toBe('ends 00:01:00');
  await clock.advance(3000);
  expect(first()).toBe('ends 00:00:57');
});

it('a mode is open before its code has loaded, and then also shows its texts', async () => {
  FightModeMgr.Ins.onLoad();
  FightModeMgr.Ins.onEnterGame();
  const jump = vi.spyOn(JumpMgr.Ins, 'jumpTo').mockImplementation(() => {});
  await open();
  tap();
  expect([jump.mock.calls, first()]).toEqual([[[Feature.Champion]], '']);
  fightMode({ feature: Feature.Champion, battles: {}, entrance: () => ({ tip1: 'floor 7' }) });
  await clock.advance(100);
  expect(first()).toBe('floor 7');
  FightModeMgr.Ins.onExitGame();
});

it('without a connection, the player can look at the modes without a message', () => {
  muteLog();
  vi.mocked(SocketMgr.Ins.send).mockRestore();
  RankModule.Ins.onExitGame();
  const tell = vi.spyOn(SocketMgr.Ins.unknownResults, 'onBlocked');
  callWithin({} as EventTouch, () => ownPlace(RankingType.RankingTypeChampion));
  expect(tell).not.toHaveBeenCalled();
});
