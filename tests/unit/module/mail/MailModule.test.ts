import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { ConstLO } from '#config/table/ConstLO';
import { PropertyColorLO } from '#config/table/items';
import { MailLO } from '#config/table/messages';
import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { EditBox } from '#engine/text/edit/EditBox';
import { Label } from '#engine/text/Label';
import { HttpMgr } from '#extension/http/HttpMgr';
import type { RequestWaiter } from '#extension/socket/RequestWaiter';
import type { RewardList } from '#framework/service/entity/RewardList';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { MailModule } from '#module/mail/MailModule';
import { MailDetailPanel, MailMainPanel, MailPrivateSendPanel } from '#module/mail/views';
import { LostAnswers } from '#module/net/LostAnswers';
import { type OwnedThing, stocks } from '#module/net/stocks';
import { NoticeType } from '#module/notice/NoticeType';
import { PlayerModule } from '#module/player/PlayerModule';
import { OtherPlayerInfoPanel } from '#module/player/views';
import { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import {
  DelMailR_Mail_S2C,
  GetMailListR_Mail_S2C,
  JoinMailBlackListR_Mail_S2C,
  MailInfo_Mail_S2C,
  MailType,
  NewMailP_Mail_S2C,
  ReadMailR_Mail_S2C,
} from '#proxy/proto/MailProto';
import { PublicPlayerInfo_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { clock } from '#runtime/Clock';
import { List } from '#runtime/List';
import { fillTable, find, openStage, show, tap, tapAt, textOf, touches } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

fillTable(ConstLO, [{ key: 'maxMailNum', constValue: '50' }]);
fillTable(PropertyColorLO, [{ code: 1, name: 'Diamonds' }]);
fillTable(
  MailLO,
  [MailType.EMailTypeSystem, MailType.EMailTypePersonalMessage].map((key) => ({
    key,
    theme: `kind ${key}`,
    content: '[]',
  })),
);

const mails = MailModule.Ins;
let line: FakeLine;
let toasts: string[];

beforeAll(() => {
  openStage();
  mails.onLoad();
});
beforeEach(() => {
  openStage();
  line = new FakeLine();
  toasts = [];
  vi.spyOn(PopMgr.Ins, 'show').mockImplementation((text) => void toasts.push(text));
  vi.spyOn(EntityDataParser.Ins, 'handleClientRewardAndCost').mockReturnValue();
  mails.onEnterGame();
});
afterEach(async () => {
  for (const view of [MailPrivateSendPanel, MailDetailPanel, MailMainPanel]) UIMgr.Ins.close(view, false);
  mails.onExitGame();
  await clock.advance(0);
  vi.restoreAllMocks();
});

interface Values {
  status?: number;
  attachs?: string;
  sendTime?: number;
  key?: MailType;
  content?: string;
  ext?: string;
}
const mail = (uuid: string, values: Values = {}) =>
  Object.assign(new MailInfo_Mail_S2C(), {
    uuid,
    key: MailType.EMailTypeSystem,
    status: 0,
    theme: uuid,
    content: `["words of ${uuid}"]`,
    propertys: '[]',
    attachs: '{}',
    sendTime: 100,
    expireTime: 0,
    ext: '{}',
    ...values,
  }) as MailInfo_Mail_S2C;
const receive = (...list: MailInfo_Mail_S2C[]) =>
  line.receive(new GetMailListR_Mail_S2C(), { mailList: List.from(list) });
const uuids = () => mails.getMailList().map(({ uuid }) => uuid);
const GIFT = '[[1,1,60]]';
const READ = 1;
/** Answers the last read request with these letters. */
function answerRead(...list: MailInfo_Mail_S2C[]): void {
  const args = line.requests('ReadMail').at(-1)![2];
  line.receive(new ReadMailR_Mail_S2C(), { mailList: List.from(list) }, args);
  for (const waiter of args as RequestWaiter[]) waiter.reply({});
}
const requests = (name: string) => line.requests(name).map(([, message]) => message);

it('keeps each letter once, and shows the red dot while one is unread', () => {
  const isDotShown = () => NoticeMgr.Ins.isNoticeShow(NoticeType.MailMain);
  receive(mail('a', { status: READ }), mail('b', { status: READ }));
  expect(isDotShown()).toBe(false);
  line.receive(new NewMailP_Mail_S2C(), { mail: mail('b') });
  line.receive(new NewMailP_Mail_S2C(), { mail: mail('c') });
  expect([uuids(), isDotShown()]).toEqual([['a', 'b', 'c'], true]);
  line.receive(new DelMailR_Mail_S2C(), { uuids: List.of('b', 'c', 'x') });
  expect([uuids(), isDotShown()]).toEqual([['a'], false]);
});

it('lists letters with gifts first, then other unread ones, each the newest first', async () => {
  receive(
    mail('old', { status: READ, sendTime: 900 }),
    mail('words', { sendTime: 800 }),
    mail('gift', { attachs: GIFT, sendTime: 10 }),
    mail('newer gift', { attachs: GIFT, sendTime: 20 }),
  );
  await show(MailMainPanel);
  await clock.advance(300);
  const rows = find('list_item')
    .find('content')!
    .children.filter(({ active }) => active);
  const titles = rows
    .sort((a, b) => b.y - a.y)
    .map((row) => row.find('lb_title')!.getComponent(Label)!.string);
  expect(titles.map((title) => title.split('  ')[1])).toEqual(['newer gift', 'gift', 'words', 'old']);
  tap('btn_getAll');
  tap('btn_getAll');
  expect(requests('ReadMail')).toEqual([{ uuid: '' }]);
  answerRead(...[...mails.getMailList()].map(({ uuid }) => mail(uuid, { status: READ })));
  tap('btn_getAll');
  expect(requests('ReadMail').length).toBe(1);
  tap('btn_deleteAll');
  expect(requests('DelMail')).toEqual([{ uuid: '' }]);
});

it('deletes the letters that the server chooses, and says if there were none', async () => {
  receive(mail('a'));
  await show(MailMainPanel);
  tap('btn_deleteAll');
  expect(requests('DelMail')).toEqual([{ uuid: '' }]);
  line.receive(new DelMailR_Mail_S2C(), { uuids: new List() });
  expect([uuids(), toasts]).toEqual([['a'], ['没有已读邮件']]);
});

it('a letter closes once its own gifts are claimed, not at the answer for another one', async () => {
  receive(mail('a', { attachs: GIFT }), mail('b'));
  await show(MailDetailPanel, { uuid: 'a' });
  expect([textOf('rt_content'), find('btn_ope').active]).toEqual(['words of a', true]);
  mails.read('b');
  answerRead(mail('b', { status: READ }));
  expect(UIMgr.Ins.isOpen(MailDetailPanel)).toBe(true);
  tap('btn_ope');
  answerRead(mail('a', { status: READ, attachs: GIFT }));
  expect(UIMgr.Ins.isOpen(MailDetailPanel)).toBe(false);
  await clock.advance(300);
  expect(requests('ReadMail')).toEqual([{ uuid: 'b' }, { uuid: 'a' }]);
});

it('after a lost answer, the letter closes and its gifts are shown once the stores are reloaded', async () => {
  const owned = new Map<string, OwnedThing>();
  stocks.push(() => owned);
  receive(mail('a', { attachs: GIFT }));
  await show(MailDetailPanel, { uuid: 'a' });
  tap('btn_ope');
  line.close();
  owned.set('gift', { type: 1, code: 1, num: 60 });
  receive(mail('a', { status: READ, attachs: GIFT }));
  expect(UIMgr.Ins.isOpen(MailDetailPanel)).toBe(false);
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue(undefined as never);
  LostAnswers.Ins.onReloaded();
  stocks.pop();
  const [[, , shown]] = open.mock.calls as unknown as [[unknown, unknown, { entityList: RewardList }]];
  expect(shown.entityList.entites.map(({ num }) => num)).toEqual([60]);
});

it('a letter that has expired while it was open says so, and closes, when its gift is claimed', async () => {
  receive(mail('a', { attachs: GIFT }));
  await show(MailDetailPanel, { uuid: 'a' });
  mails.delEmailSuccess(['a']);
  tap('btn_ope');
  answerRead();
  expect([toasts, UIMgr.Ins.isOpen(MailDetailPanel)]).toEqual([['邮件已过期'], false]);
});

it('closing a letter marks it as read, unless it holds gifts', async () => {
  receive(mail('a', { attachs: GIFT }), mail('b'));
  for (const uuid of ['a', 'b']) {
    await show(MailDetailPanel, { uuid });
    UIMgr.Ins.close(MailDetailPanel, false);
  }
  expect(requests('ReadMail')).toEqual([{ uuid: 'b' }]);
});

it('a letter can be answered, unless its writer is unknown', async () => {
  const personal = { key: MailType.EMailTypePersonalMessage };
  receive(
    mail('old', personal),
    mail('new', { ...personal, ext: '{"fromPlayer":8,"fromPlayerName":"Bob"}' }),
  );
  await show(MailDetailPanel, { uuid: 'old' });
  tap('btn_reply');
  expect(toasts.splice(0)).toEqual(['旧版本邮件不支持直接回复']);
  await show(MailDetailPanel, { uuid: 'new' });
  tap('btn_reply');
  await vi.waitFor(async () => {
    await clock.advance(10);
    find('et_input');
  });
  tap('btn_send');
  expect(toasts).toEqual(['请输入内容']);
  const input = find('et_input').getComponent(EditBox)!;
  input.string = 'hello "Bob"';
  tap('btn_send');
  tap('btn_send');
  expect(requests('AddPersonalMail')).toEqual([{ playerId: 8, content: '["hello \\"Bob\\""]' }]);
  const [waiter] = line.sent.at(-1)![2] as RequestWaiter[];
  waiter.reply({});
  expect(UIMgr.Ins.isOpen(MailPrivateSendPanel)).toBe(false);
});

it('keeps the text of a letter that the platform or the server refuses', async () => {
  vi.spyOn(SDKMgr.Ins, 'getPerformConfig').mockImplementation(((type: PerformType, usual: unknown) =>
    type === PerformType.ChatDetect ? 1 : usual) as never);
  const answers = ['{"code":200,"data":{"evil_type":7}}', '{"code":200,"data":{"evil_type":100}}'];
  vi.spyOn(HttpMgr.Ins, 'get').mockImplementation((_url, done) => done?.(undefined, answers.shift()));
  await show(MailPrivateSendPanel, { playerId: 8 });
  const input = find('et_input').getComponent(EditBox)!;
  input.string = 'hello';
  tap('btn_send');
  expect([requests('AddPersonalMail').length, input.string, toasts]).toEqual([
    0,
    'hello',
    ['存在敏感词汇，发送失败'],
  ]);
  tap('btn_send');
  const [waiter] = line.sent.at(-1)![2] as RequestWaiter[];
  waiter.fail({ reason: 'refused', err: 1 });
  expect([UIMgr.Ins.isOpen(MailPrivateSendPanel), input.string]).toEqual([true, 'hello']);
  tap('btn_send');
  expect(requests('AddPersonalMail').length).toBe(1);
});

it('a tap beside a letter that is being written only ends the typing, and the next one closes it', async () => {
  vi.spyOn(EditBox, 'openField').mockReturnValue({ place() {}, close() {} } as never);
  await show(MailPrivateSendPanel, { playerId: 8 });
  await clock.advance(500);
  const input = find('et_input').getComponent(EditBox)!;
  input.beginEditing();
  const beside = { x: 0, y: -600 };
  const isOpen = [1, 2].map(() => {
    touches.begin(1, beside);
    // The browser closes the field as soon as something else is touched.
    input.endEditing();
    touches.end(1, beside);
    return UIMgr.Ins.isOpen(MailPrivateSendPanel);
  });
  expect(isOpen).toEqual([true, false]);
});

it('a double tap sends one letter, also when the host checks each text first', async () => {
  const check = vi.spyOn(PlayerModule.Ins, 'checkTextVaild').mockReturnValue();
  await show(MailPrivateSendPanel, { playerId: 8 });
  find('et_input').getComponent(EditBox)!.string = 'hello';
  tap('btn_send');
  tap('btn_send');
  for (const [, onValid] of check.mock.calls) {
    onValid?.();
    (line.sent.at(-1)![2] as RequestWaiter[])[0].reply({});
  }
  expect(requests('AddPersonalMail')).toHaveLength(1);
});

it('a letter isn’t sent in the name of the next player, who has logged in while the host checks its text', async () => {
  const isChecked = (type: PerformType, usual: unknown) => (type === PerformType.CheckTextValid ? 1 : usual);
  vi.spyOn(SDKMgr.Ins, 'getPerformConfig').mockImplementation(isChecked as never);
  const player = vi.spyOn(PlayerModule.Ins, 'playerInfo', 'get').mockReturnValue({ playerId: 7 } as never);
  const check = vi.spyOn(SDKMgr.Ins.sdk, 'cmd').mockReturnValue();
  await show(MailPrivateSendPanel, { playerId: 80 });
  find('et_input').getComponent(EditBox)!.string = 'hello';
  tap('btn_send');
  player.mockReturnValue({ playerId: 9 } as never);
  check.mock.calls[0][1]?.({ vaild: true });
  expect(requests('AddPersonalMail')).toEqual([]);
});

it('a double tap blocks a player, and doesn’t unblock them again after a quick reply', async () => {
  vi.spyOn(UnlockMgr.Ins, 'checkPass').mockReturnValue({ allow: true, isCurLevelUnlock: false, ext: {} });
  await show(OtherPlayerInfoPanel, { playerId: 8 });
  const tell = vi.spyOn(PopMgr.Ins, 'show');
  tap('btn_black');
  expect(tell.mock.calls, 'before the player’s data are there').toEqual([['尚未获取信息，请稍后再试']]);
  const baseInfo = Object.assign(new BaseInfo_GameDef_S2C(), { playerId: 8 });
  PlayerModule.Ins.onPublicPlayerInfoR(
    Object.assign(new PublicPlayerInfo_PlayerInfo_S2C(), { baseInfo }),
    [],
  );
  await clock.advance(300);
  const touch = () => {
    const place = find('btn_black').toWorld({ x: 0, y: 0 });
    tapAt(place);
  };
  touch();
  line.receive(new JoinMailBlackListR_Mail_S2C(), { blackList: List.of(8) });
  touch();
  expect([requests('JoinMailBlackList').length, requests('TickOutMailBlackList').length]).toEqual([1, 0]);
  await clock.advance(500);
  touch();
  expect(requests('TickOutMailBlackList')).toEqual([{ blackId: 8 }]);
  UIMgr.Ins.close(OtherPlayerInfoPanel, false);
});
