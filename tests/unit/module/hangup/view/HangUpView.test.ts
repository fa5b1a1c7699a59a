import '#module/features';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ConstLO } from '#config/table/ConstLO';
import { HangUpLO } from '#config/table/hangUp';
import { PropertyColorLO } from '#config/table/items';
import { GameMgr } from '#core/manager/GameMgr';
import { SceenRecordMgr } from '#core/sdk/SceenRecordMgr';
import { TouchDispatcher } from '#engine/input/TouchDispatcher';
import type { Node } from '#engine/scene/Node';
import { RichText } from '#engine/text/RichText';
import { GameSpine } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ChatModule, ChatModuleEventType } from '#module/chat/ChatModule';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { HangUpModuleEventType } from '#module/hangup/HangUpModuleEventType';
import { HANDUP_BTN_GROUP_CONFIG } from '#module/hangup/HangUpToolsBtnConfig';
import { homeGuests } from '#module/hangup/homeGuests';
import type { HangUpView as Home } from '#module/hangup/view/HangUpView';
import { HangUpView } from '#module/hangup/views';
import { addMainButton, BTN_ID, type BtnRow, BUTTON_TYPE, MainBtnConfig } from '#module/main/MainBtnConfig';
import { MainToolsButton } from '#module/main/MainToolsButton';
import { ChallengeInfo_HangUpSystem_S2C, HangUpInfo_HangUpSystem_S2C } from '#proxy/proto/HangUpSystemProto';
import { clock } from '#runtime/Clock';
import { List } from '#runtime/List';
import { fillTable, find, openStage, show, textOf } from '../../common/view/stage';

const { UpdateBtns, CollectCoin } = HangUpModuleEventType;
const gems = (num: number) => EntityDataLoader.Ins.getRewardList([{ type: 1, code: 1, num }]);
const section = (id: number, rounds: number, reward = 0) => ({
  id,
  round: List.of(...Array<number>(rounds).fill(1)),
  rewards: reward ? gems(reward) : undefined,
});

const money = [1, 2].map((code) => ({ type: 1, code, name: '', icon: '' }));
fillTable(PropertyColorLO, money);
fillTable(HangUpLO, [section(1, 2), section(2, 2), section(3, 4), section(4, 1), section(5, 3, 9)]);
fillTable(ConstLO, [{ key: 'HangUpSystemCD', constValue: '60' }]);

function reach(sectionId: number, round: number, record = sectionId): void {
  const info = Object.assign(new ChallengeInfo_HangUpSystem_S2C(), { sectionId, round, record });
  HangUpModule.Ins.updateChallengeInfo(info);
}

const touches = new TouchDispatcher(() => find('hangupView').parent!.parent!);

/** Touches the centre of a node. */
function touch(node: Node): void {
  const place = node.toWorld();
  touches.begin(1, place);
  touches.end(1, place);
}

async function open(): Promise<void> {
  await show(HangUpView, undefined, UILayerType.FullScreen);
  await clock.advance(100);
}

beforeEach(openStage);
afterEach(async () => {
  MainBtnConfig.BTN_CONFIG.clear();
  UIMgr.Ins.close(HangUpView, false);
  await clock.advance(0);
  vi.restoreAllMocks();
});

/** Icons of the strip's visible signs, from left to right. */
function signs(): string[] {
  return find('icons')
    .children.filter(({ active, opacity }) => active && opacity > 0)
    .sort((a, b) => a.x - b.x)
    .map((sign) => sign.find('icon')!.getComponent(GameSprite)!.source.replace('hangup/ui/common_icon_', ''));
}

it.each<[section: number, round: number, signs: string[]]>([
  [3, 1, ['youling', 'xiaoguai', 'xiaoguai']],
  [3, 2, ['youling', 'xiaoguai', 'fangyuta']],
  [3, 4, ['youling', 'shuijing', 'boss']],
  [4, 1, ['youling', 'boss', 'xiaoguai']],
  [5, 3, ['youling', 'shuijing']],
])('the strip shows the opponents around round %i.%i', async (sectionId, round, expected) => {
  reach(sectionId, round);
  await open();
  const atOnce = signs();
  // The strip looks the same after it has scrolled there.
  for (const step of [1, 2, 3]) reach(1, step);
  reach(sectionId, round);
  await clock.advance(400);
  expect([atOnce, signs()]).toEqual([expected, expected]);
});

it('the cup shows the stage of the next reward, and whether it can be claimed', async () => {
  reach(3, 1);
  await open();
  const cup = () => [textOf('lb_reward_level'), textOf('lb_reward'), find('img_cup').active];
  expect(cup()).toEqual(['5', '未解锁', false]);
  reach(5, 1);
  expect(cup()).toEqual(['5', '可领取', true]);
  fillTable(HangUpLO, [section(5, 3)]);
  reach(5, 2);
  expect([cup(), find('img_cup_gray').active]).toEqual([['', '', false], false]);
});

it('a finger that misses the narrow plate of an unfinished canyon round by 3 mm still opens it', async () => {
  vi.spyOn(homeGuests, 'canyonWave').mockReturnValue(3);
  await open();
  const { x, y } = find('btn_canyon').toWorld();
  const tapped = [-30, 0, 30].map((offset) => touches.ownerAt({ x, y: y + offset })?.name);
  expect(tapped).toEqual(['btn_canyon', 'btn_canyon', 'btn_canyon']);
});

it.each<[seconds: number, text: string, motion: string, isFull: boolean]>([
  [59, '00:00:59', '', false],
  [60, '00:01:00', 'ui_pot_di', false],
  [600, '00:10:00', 'ui_pot_zhong', false],
  [1800, '00:30:00', 'ui_pot_gao', false],
  [7200, '02:00:00', 'ui_pot_gao', false],
  [7201, '02:00:00', 'ui_pot_gao', true],
  [99999, '02:00:00', 'ui_pot_gao', true],
])('after %i seconds the pot says %s', async (seconds, text, motion, isFull) => {
  const since = GameMgr.Ins.serverTime() - seconds;
  const info = { hangUpLGDt: since, hangUpLimit: 7200 };
  HangUpModule.Ins.updateInfo(Object.assign(new HangUpInfo_HangUpSystem_S2C(), info));
  await open();
  const source = find('sp_icon1').getComponent(GameSpine)!.source;
  expect([textOf('lb_reward_cd'), source.split('/').at(-1), find('potFull').active]).toEqual([
    text,
    motion,
    isFull,
  ]);
});

it('coins of one section add up, and their counter closes with the first round of the next section', async () => {
  reach(3, 2);
  await open();
  const collect = async (coins: number) => {
    HangUpModule.Ins.dispatchEvent(CollectCoin, 1, coins);
    await clock.advance(800);
    return [textOf('lb_addcoin'), find('gp_addPanel').active];
  };
  expect([await collect(36), await collect(4)]).toEqual([
    ['+36', true],
    ['+40', true],
  ]);
  reach(4, 1);
  expect([await collect(5), await collect(7)]).toEqual([
    ['+45', false],
    ['+7', false],
  ]);
});

const NOTICE = 990_001;

function addButton(id: BTN_ID, row: Partial<BtnRow> = {}): void {
  const buttonType = HANDUP_BTN_GROUP_CONFIG.RIGHT.includes(id)
    ? BUTTON_TYPE.ICON_WITH_TIME
    : BUTTON_TYPE.ICON;
  addMainButton(id, { label: BTN_ID[id], buttonType, isOpenFunc: () => true, clickFunc: () => {}, ...row });
}

/** Waits for the prefab of a button, which loads after its screen. */
const waitForButton = (name: string) =>
  vi.waitFor(async () => {
    await clock.advance(10);
    expect(find(name).childrenCount).toBe(1);
  });

it('buttons appear and disappear, and react where they show', async () => {
  const clickFunc = vi.fn();
  let isOpen = true;
  addButton(BTN_ID.Gacha, { clickFunc });
  addButton(BTN_ID.Shop, { isOpenFunc: () => isOpen });
  await open();
  await waitForButton('Gacha');
  const home = UIMgr.Ins.getView(HangUpView) as unknown as Home;
  const shelf = () => find('LEFT_BOTTOM').children.map(({ name }) => name);
  const before = shelf();
  touch(home.getEntryIcon(BTN_ID.Gacha)!);
  isOpen = false;
  HangUpModule.Ins.dispatchEvent(UpdateBtns);
  await clock.advance(50);
  touch(home.getEntryIcon(BTN_ID.Gacha)!);
  expect([before, shelf(), home.getEntryIcon(BTN_ID.Shop)]).toEqual([['Shop', 'Gacha'], ['Gacha'], null]);
  expect([clickFunc.mock.calls.length, find('btn_left_bottom').active]).toEqual([2, false]);
});

it('the speech bubble above a button stays while the buttons update, and goes with its reason', async () => {
  let words: string | undefined = '可报名';
  addButton(BTN_ID.Gacha, { tipFunc: () => words });
  await open();
  await waitForButton('Gacha');
  const isShown = async (seconds: number) => {
    HangUpModule.Ins.dispatchEvent(UpdateBtns);
    await clock.advance(1000 * seconds);
    return find('buttonBubble').active;
  };
  expect([await isShown(1.1), await isShown(0.1)]).toEqual([true, true]);
  words = undefined;
  expect(await isShown(0.1)).toBe(false);
});

it('a button that failed to load appears after the next update', async () => {
  await open();
  addButton(BTN_ID.Gacha);
  vi.spyOn(ResourceManager.sInstance, 'load').mockImplementationOnce((_path, _type, done) => {
    done?.(new Error('offline'), null);
    return undefined;
  });
  for (let i = 0; i < 2; i++) HangUpModule.Ins.dispatchEvent(UpdateBtns);
  await waitForButton('Gacha');
});

it('a button of the home screen can also stand alone, and reacts to taps', async () => {
  const clickFunc = vi.fn();
  addButton(BTN_ID.MAIL, { clickFunc });
  await open();
  const button = new MainToolsButton();
  button.data = MainBtnConfig.BTN_CONFIG.get(BTN_ID.MAIL)!;
  find('hangupView').addChild(button.root);
  await vi.waitFor(async () => {
    await clock.advance(10);
    expect(button.root.childrenCount).toBe(1);
  });
  touch(button.root);
  expect(clickFunc).toHaveBeenCalledTimes(1);
  button.destroy();
});

it('a button disappears when its countdown has ended', async () => {
  const end = clock.now() + 60_000;
  const left = () => Math.ceil((end - clock.now()) / 1000);
  // Activities are still open in the second of their end.
  addButton(BTN_ID.Activity5, { timerFunc: left, isOpenFunc: () => left() >= 0 });
  await open();
  await waitForButton('Activity5');
  expect(find('Activity5').height).toBe(130);
  await clock.advance(62_000);
  const home = UIMgr.Ins.getView(HangUpView) as unknown as Home;
  expect(home.getEntryIcon(BTN_ID.Activity5)).toBeNull();
});

it('the folding panel shows the first button, or six and a half, and a dot for hidden ones', async () => {
  const { RIGHT } = HANDUP_BTN_GROUP_CONFIG;
  let dotted = RIGHT.slice(8);
  for (const id of RIGHT) {
    NoticeMgr.Ins.registerCB(NOTICE + id, () => dotted.includes(id), undefined);
    addButton(id, { noticeType: NOTICE + id });
  }
  await open();
  const look = () => {
    const [first] = find('gp_right_first_one').children;
    return [first.name, find('gp_right').height, find('gp_rightNotice').active];
  };
  const folded = look();
  touch(find('btn_right'));
  await clock.advance(1000);
  const unfolded = look();
  dotted = [RIGHT[2]];
  for (const id of RIGHT) NoticeMgr.Ins.updateNotice(NOTICE + id);
  HangUpModule.Ins.dispatchEvent(UpdateBtns);
  await clock.advance(1100);
  const name = BTN_ID[RIGHT[0]];
  expect([folded, unfolded, look()]).toEqual([
    [name, 148, true],
    [name, 148 + 550, true],
    [name, 148 + 550, false],
  ]);
});

it('the drawer with more buttons opens and closes, also after a tap on one of them', async () => {
  const clickFunc = vi.fn();
  for (const id of HANDUP_BTN_GROUP_CONFIG.LEFT) addButton(id, id === BTN_ID.MAIL ? { clickFunc } : {});
  addButton(BTN_ID.Shop);
  await open();
  await waitForButton('MAIL');
  const buttons = find('LEFT').children;
  expect(buttons.length).toBeGreaterThan(4);
  expect(buttons.reduce((sum, { width }) => sum + width, 0)).toBeLessThanOrEqual(find('drawer').width);
  const tap = async (name: string) => {
    touch(find(name));
    await clock.advance(500);
    return [find('LEFT').y, find('drawer').active, clickFunc.mock.calls.length];
  };
  expect(await tap('btn_left_bottom')).toEqual([0, true, 0]);
  expect(await tap('btn_left_bottom')).toEqual([-154, false, 0]);
  expect(await tap('MAIL')).toEqual([-154, false, 0]);
  await tap('btn_left_bottom');
  expect(await tap('MAIL')).toEqual([-154, false, 1]);
});

it('a double tap on a button of the drawer doesn’t press the one that the closing drawer uncovers', async () => {
  const openMail = vi.fn();
  const openOther = vi.fn();
  for (const id of HANDUP_BTN_GROUP_CONFIG.LEFT) addButton(id, { clickFunc: openMail });
  for (const id of HANDUP_BTN_GROUP_CONFIG.LEFT_BOTTOM) addButton(id, { clickFunc: openOther });
  await open();
  touch(find('btn_left_bottom'));
  await clock.advance(500);
  const place = find('MAIL').toWorld();
  for (let i = 0; i < 2; i++) {
    touches.begin(1, place);
    touches.end(1, place);
    await clock.advance(200);
  }
  expect([openMail.mock.calls.length, openOther.mock.calls.length]).toEqual([1, 0]);
});

it('an announcement grows with its text', async () => {
  await open();
  const heightOf = async (textFlow: string) => {
    ChatModule.Ins.broadcastPopInfoQueue.add({ info: { textFlow } } as never);
    ChatModule.Ins.dispatchEvent(ChatModuleEventType.ShowBroadcastMsg);
    await vi.waitFor(async () => {
      await clock.advance(100);
      expect(textOf('rich_txt')).toBe(textFlow);
    });
    await clock.advance(3100);
    return find('broadcast_msg').height;
  };
  const [short, long] = [await heightOf('news'), await heightOf('news '.repeat(20))];
  expect(long - short).toBeGreaterThanOrEqual(find('rich_txt').getComponent(RichText)!.lineHeight);
});

it('the time of a screen recording counts on while another main screen is open, until the recording ends', async () => {
  const recorder = SceenRecordMgr.Ins;
  const leaveFor = async (seconds: number, then = () => {}) => {
    UIMgr.Ins.close(HangUpView, false);
    await clock.advance(seconds * 1000);
    then();
    await open();
    await clock.advance(1000);
    return textOf('lb_recordTime');
  };
  await open();
  recorder.onSDKRecordStartCallBack();
  await clock.advance(2000);
  expect(textOf('lb_recordTime')).toBe('00:00:02');
  expect(await leaveFor(5)).toBe('00:00:08');
  expect(await leaveFor(5, () => recorder.onSDKRecordFinishCallBack())).toBe('');
});

it('after a defeat, the advice shows above the line of the chat, which never moves, and stays while a panel covers it', async () => {
  await open();
  const line = find('gp_chat');
  line.active = true;
  await clock.advance(50);
  const lineTop = () => line.toWorld({ x: 0, y: line.height / 2 }).y;
  const usual = lineTop();
  HangUpModule.Ins.setbacks['setAdvice']({ words: () => 'Rest a little', go: () => {} });
  await clock.advance(1000);
  const card = find('adviceCard');
  expect([card.active, lineTop()]).toEqual([true, usual]);
  expect(card.toWorld({ x: 0, y: -card.height / 2 }).y).toBeGreaterThanOrEqual(usual);
  const isFree = vi.spyOn(HangUpModule.Ins, 'viewOnForce', 'get').mockReturnValue(false);
  await clock.advance(20_000);
  expect(card.active).toBe(true);
  isFree.mockRestore();
  await clock.advance(12_000);
  expect([card.active, lineTop()]).toEqual([false, usual]);
});
