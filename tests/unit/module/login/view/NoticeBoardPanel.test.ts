import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AgentMgr } from '#core/agent/AgentMgr';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { SettingModule } from '#core/setting/SettingModule';
import { JsonAsset } from '#engine/assets/JsonAsset';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { ListView } from '#framework/view/list/ListView';
import { UIMgr } from '#framework/view/UIMgr';
import { hasAgreed } from '#module/login/agreements';
import { LoginMgr } from '#module/login/LoginMgr';
import { LoginMgrEventType } from '#module/login/LoginMgrEventType';
import { NoticeContentType as Kind } from '#module/login/NoticeContentType';
import { NoticeBoardPanel } from '#module/login/views';
import { clock } from '#runtime/Clock';
import { find, openStage, show, tap, textOf } from '#tests/unit/module/common/view/stage';

const agreed = vi.fn();
const texts = { user: 'user text', privacy: 'privacy text' };
/** Ends the load of the file with the agreements; without a file, the load fails. */
let finishLoad: (file?: object) => void;

const shown = () =>
  (find('list').getComponent(ListView)!.dataProvider as { text: string }[]).map(({ text }) => text);

beforeEach(() => {
  openStage();
  agreed.mockReset();
  AgentMgr.Ins.account = `player ${Math.random()}`;
  LoginMgr.Ins.addListener(LoginMgrEventType.AgreeProtocol, agreed);
  const manager = ResourceManager.sInstance;
  const { load } = manager;
  vi.spyOn(manager, 'load').mockImplementation(((path: string, ...rest: [never, CallableFunction]) => {
    if (!path.startsWith('userProto/')) return load.call(manager, path, ...(rest as [never, never]));
    finishLoad = (file) => rest[1](null, file ? new JsonAsset(file) : null);
    return 0;
  }) as never);
});
afterEach(async () => {
  UIMgr.Ins.close(NoticeBoardPanel, false);
  await clock.advance(0);
  vi.restoreAllMocks();
});

it('shows both texts in turn, and closes when the player has agreed to the second one', async () => {
  await show(NoticeBoardPanel, { type: Kind.UserProto, autoShowPrivacy: true });
  finishLoad(texts);
  expect([textOf('lb_title'), shown()]).toEqual(['用户协议', ['user text']]);
  tap('btn_sure');
  expect([textOf('lb_title'), shown(), hasAgreed()]).toEqual(['隐私政策', ['privacy text'], false]);
  expect(agreed).not.toHaveBeenCalled();
  tap('btn_sure');
  expect([hasAgreed(), agreed.mock.calls.length, UIMgr.Ins.isOpen(NoticeBoardPanel)]).toEqual([
    true,
    1,
    false,
  ]);
});

it.each([
  ['no file', Kind.UserAndPrivacy, undefined, '获取协议失败'],
  ['no privacy policy', Kind.UserAndPrivacy, { user: 'user text' }, 'user text\n获取协议失败'],
  ['no file for the policy', Kind.PrivacyProto, undefined, '获取协议失败'],
])('with %s the player can’t agree, but can load the texts again', async (_what, type, file, text) => {
  await show(NoticeBoardPanel, { type });
  tap('btn_sure');
  finishLoad(file);
  expect(shown()).toEqual([text]);
  tap('btn_sure');
  expect([hasAgreed(), agreed.mock.calls.length]).toEqual([false, 0]);
  finishLoad(texts);
  tap('btn_sure');
  expect([hasAgreed(), agreed.mock.calls.length]).toEqual([type === Kind.UserAndPrivacy, 1]);
});

it('a refusal leaves the game without saving an agreement', async () => {
  const exit = vi.spyOn(SDKMgr.Ins.sdk, 'exitGame').mockReturnValue();
  await show(NoticeBoardPanel, { type: Kind.UserProto });
  finishLoad(texts);
  tap('btn_reject');
  expect([exit.mock.calls.length, hasAgreed()]).toEqual([1, false]);
});

it('a refusal for a new account leads back to the one before at the next start', async () => {
  vi.spyOn(SDKMgr.Ins.sdk, 'exitGame').mockReturnValue();
  const settings = SettingModule.Ins;
  settings.setPassword('before', 'password');
  settings.setPlayerName('before', 'Ada');
  for (const account of ['before', AgentMgr.Ins.account]) settings.addAccountRecord(account);
  await show(NoticeBoardPanel, { type: Kind.UserProto });
  tap('btn_reject');
  expect(settings.lastAccount).toBe('before');
});

it('a long text is split into pieces of ten lines, and a file that arrives late is ignored', async () => {
  const lines = Array.from({ length: 25 }, (_, i) => `${i}`);
  await show(NoticeBoardPanel, { type: Kind.Age16 });
  const late = finishLoad;
  await show(NoticeBoardPanel, { type: Kind.Age16 });
  finishLoad({ age16: lines.join('\n') });
  late({ age16: 'late' });
  expect(shown().map((piece) => piece.split('\n').length)).toEqual([10, 10, 5]);
  expect(find('btn_sure').active).toBe(false);
});
