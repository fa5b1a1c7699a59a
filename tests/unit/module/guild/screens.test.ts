import { afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { GuildTranscriptLO } from '#config/table/guild';
import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { TimerManager } from '#core/utils/time/TimerManager';
import type { EventTouch } from '#engine/input/EventTouch';
import { EditBox } from '#engine/text/edit/EditBox';
import { PageView } from '#engine/ui/PageView';
import { BtnEventType } from '#extension/components/BtnEventType';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { type HttpCallback, HttpMgr } from '#extension/http/HttpMgr';
import { tellWaiters } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { JumpMgr } from '#framework/service/JumpMgr';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { BattleModule, BattleModuleEventType } from '#module/battle/BattleModule';
import { FightModeMgr } from '#module/battle/FightModeMgr';
import { ChatModule } from '#module/chat/ChatModule';
import { chatTies } from '#module/chat/chatTies';
import { CommonModule } from '#module/common/CommonModule';
import { CommonResetView, CommonRewardView } from '#module/common/views';
import { nextTry, TryKind } from '#module/guild/bossTry';
import { GuildModule, GuildModuleEventType } from '#module/guild/GuildModule';
import type { GuildAvatarSelectItemVo, GuildRow } from '#module/guild/GuildModuleEventType';
import { guildRequests } from '#module/guild/guildRequests';
import type { GuildMiniChatItemCompVo } from '#module/guild/items/GuildMiniChatItemComp';
import { nextLesson, resetOf, trainedSkills } from '#module/guild/training';
import * as views from '#module/guild/views';
import { MainView } from '#module/main/views';
import { LostAnswers } from '#module/net/LostAnswers';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { playerRequests } from '#module/player/playerRequests';
import { BattleType } from '#proxy/proto/BattleProto';
import { ChatChannel, SChatMsg_Chat_S2C } from '#proxy/proto/ChatProto';
import { Feature } from '#proxy/proto/CommonProto';
import {
  BaseInfo_GameDef_S2C,
  GuildBaseInfo_GameDef_S2C,
  SClientReward_GameDef_S2C,
  SReward_GameDef_S2C,
} from '#proxy/proto/GameDefProto';
import {
  Apply_Guild_S2C,
  CreateGuildR_Guild_S2C,
  GetApplyGuildR_Guild_S2C,
  GetGuildListR_Guild_S2C,
  GetPlayerGuildR_Guild_S2C,
  GuildDetail_Guild_S2C,
  GuildOperationR_Guild_S2C,
  GuildOperationType,
  GuildPosition,
  ModifyRequireR_Guild_S2C,
  PlayerGuild_Guild_S2C,
  SearchGuildR_Guild_S2C,
} from '#proxy/proto/GuildProto';
import { GuildTranscriptInfo_GuildTranscript_S2C } from '#proxy/proto/GuildTranscriptProto';
import { Profession } from '#proxy/proto/HeroProto';
import { clock } from '#runtime/Clock';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { find, openStage, show, tap, tapAt, textOf, touches } from '../common/view/stage';
import { FakeLine } from '../FakeLine';
import { drawnNodes } from '../wander/screen';

const store = GuildModule.Ins;
let line: FakeLine;
let toasts: string[];
/** Callbacks of the platform's word checks, by which the tests answer them. */
let wordChecks: HttpCallback[];

const make = <T extends object>(type: new () => T, values: object): T => Object.assign(new type(), values);
const guild = (id: number, values: object = {}) =>
  make(GuildBaseInfo_GameDef_S2C, { id, name: `guild${id}`, level: 1, num: 3, ...values });
const messages = (name: string) => line.requests(name).map(([, message]) => message);
/** Ends the last request of this name. */
const end = (name: string, isDone = true) =>
  tellWaiters(line.requests(name).at(-1)?.[2] ?? [], (waiter) =>
    isDone ? waiter.reply({}) : waiter.fail({ reason: 'refused', err: 1 }),
  );
const box = (name: string) => find(name).getComponent(EditBox) as EditBox;
const rowsOf = <R>(list: string) =>
  Array.from(find(list).getComponent(ScrollerListComponent)?.dataProvider ?? []) as R[];

/** Taps a button of this screen. Another open screen may have one of the same name. */
const press = (screen: string, button: string) =>
  find(screen)
    .find(button)
    ?.getComponent(GameButton)
    ?.dispatchEvent(BtnEventType.OnTouchTap, {} as EventTouch);

const membership = (id: number, position = GuildPosition.EGuildPositionTypePresident) => ({
  playerGuild: make(PlayerGuild_Guild_S2C, { guildId: id, position: id ? position : 0 }),
  guildDetail: id ? make(GuildDetail_Guild_S2C, { guild: ownGuild }) : undefined,
});
const ownGuild = guild(5, {
  icon: 'gonghui_img_tuan2',
  avatar: 'gonghui_img_qizi3',
  notice: 'hello',
  inviteContent: 'come',
  requireInfo: { requireFightCap: 70, agreeAll: false, requireLevel: 9 },
});
const join = (id = 5) => line.receive(new GetPlayerGuildR_Guild_S2C(), membership(id));

beforeAll(() => {
  readGame(main, preload);
  openStage();
  store.onLoad();
});
beforeEach(() => {
  openStage();
  line = new FakeLine();
  toasts = [];
  wordChecks = [];
  vi.spyOn(PopMgr.Ins, 'show').mockImplementation((text) => void toasts.push(text));
  vi.spyOn(HttpMgr.Ins, 'get').mockImplementation((_, done) => void (done && wordChecks.push(done)));
  vi.spyOn(UnlockMgr.Ins, 'checkPass').mockReturnValue({
    allow: true,
    isCurLevelUnlock: false,
    ext: { requestLevel: 12 },
  });
  vi.spyOn(PlayerModule.Ins, 'playerInfo', 'get').mockReturnValue({ playerId: 7 } as never);
  store.onEnterGame();
});
afterEach(() => {
  UIMgr.Ins.closeAllViewAndPanel();
  line.close();
  store.hearing.end();
  store.onExitGame();
  vi.restoreAllMocks();
});

const turnOnWordChecks = () =>
  vi
    .spyOn(SDKMgr.Ins, 'getPerformConfig')
    .mockImplementation(((type: PerformType, usual: unknown) =>
      type === PerformType.ChatDetect ? true : usual) as never);
const HARMLESS = '{"code":200,"data":{"evil_type":100}}';
const EVIL = '{"code":200,"data":{"evil_type":3}}';

it('lists guilds with an application first, searches by name, and opens the hall when the player has joined', async () => {
  line.receive(new GetGuildListR_Guild_S2C(), {
    guildList: [guild(1, { level: 2 }), guild(2, { level: 9 }), guild(3, { level: 9, fightCap: 4 })],
  });
  line.receive(new GetApplyGuildR_Guild_S2C(), { guildList: [guild(1, { level: 2 })] });
  await show(views.GuildApplicationView);
  await clock.advance(300);
  expect(rowsOf<GuildRow>('guildListView').map(({ guildInfo }) => guildInfo.id)).toEqual([1, 3, 2]);
  expect(textOf('guildNameLb')).toBe('guild1');

  tap('searchBtn');
  box('searchContentBox').string = ' ';
  tap('searchBtn');
  expect([toasts, messages('SearchGuild')]).toEqual([['请输入联盟名称'], [{ key: ' ' }]]);
  const tell = vi.spyOn(SocketMgr.Ins.unknownResults, 'tellTapper');
  box('searchContentBox').string = 'guild';
  tap('searchBtn');
  expect(tell.mock.calls, 'without a connection').toEqual([[true]]);
  line.receive(new SearchGuildR_Guild_S2C(), { guildList: [] });
  expect([toasts.at(-1), textOf('guildNameLb')]).toEqual(['联盟不存在', 'guild1']);
  line.receive(new SearchGuildR_Guild_S2C(), { guildList: [guild(8), guild(9)] });
  expect([textOf('guildNameLb'), find('backBtn').active]).toEqual(['guild8', true]);
  tap('backBtn');
  expect([textOf('guildNameLb'), find('backBtn').active]).toEqual(['guild1', false]);

  join(0);
  expect(UIMgr.Ins.isOpen(views.GuildApplicationView)).toBe(true);
  join();
  expect(UIMgr.Ins.isOpen(views.GuildApplicationView)).toBe(false);
  expect(UIMgr.Ins.isOpen(views.GuildMainView)).toBe(true);
});

it.each([views.GuildMainView, views.GuildTranscriptMainView])(
  'a player who leaves the guild, or is expelled while $name is open, reads that and returns to the home screen',
  async (view) => {
    const quit = () => {
      guildRequests.operate(GuildOperationType.Quit);
      line.receive(new GuildOperationR_Guild_S2C(), membership(0), line.requests('GuildOperation')[0][2]);
    };
    for (const [leave, words] of [
      [quit, '退出成功'],
      [() => join(0), '您已不是联盟成员'],
    ] as const) {
      join();
      await show(view);
      leave();
      expect([UIMgr.Ins.isOpen(view), UIMgr.Ins.isOpen(MainView)]).toEqual([false, true]);
      expect(toasts.splice(0)).toEqual([words]);
      UIMgr.Ins.close(MainView, false);
    }
    end('GuildOperation');
  },
);

it('a jump to the guild’s boss leads a player without a guild to the guilds that can be joined', () => {
  FightModeMgr.Ins.onEnterGame();
  for (const [id, view] of [
    [0, views.GuildApplicationView],
    [5, views.GuildTranscriptMainView],
  ] as const) {
    join(id);
    JumpMgr.Ins.jumpTo(Feature.GuildTranscript);
    expect(UIMgr.Ins.isOpen(view)).toBe(true);
  }
  FightModeMgr.Ins.onExitGame();
});

it('each building of the guild’s village can be opened by a tap on its name', async () => {
  join();
  await show(views.GuildMainView);
  const names = drawnNodes().filter(({ name }) => name === 'plate');
  expect(names.map((name) => touches.ownerAt(name.toWorld())?.name)).toEqual([
    'build_lmzx',
    'build_hytx',
    'build_xljd',
    'build_ghz',
    'btnTransform',
  ]);
});

it('a double tap on the button to join a guild applies, and withdraws nothing after a quick reply', async () => {
  line.receive(new GetGuildListR_Guild_S2C(), { guildList: [guild(1)] });
  await show(views.GuildApplicationView);
  await clock.advance(300);
  const operations = async (pause: number) => {
    await clock.advance(pause);
    const place = find('applyBtn').toWorld({ x: 0, y: 0 });
    tapAt(place);
    line.receive(new GuildOperationR_Guild_S2C(), {}, line.requests('GuildOperation').at(-1)?.[2]);
    end('GuildOperation');
    await clock.advance(100);
    return line.requests('GuildOperation').map(([, message]) => Object(message).operationType);
  };
  const { Join, CancelJoin } = GuildOperationType;
  expect(await operations(0)).toEqual([Join]);
  expect(await operations(0)).toEqual([Join]);
  expect(await operations(500)).toEqual([Join, CancelJoin]);
});

it('applicants can be judged in quick succession, but none alone while all are being judged', () => {
  const { AgreeJoin, AgreeAll, RejectJoin } = GuildOperationType;
  const judge = (operation: GuildOperationType, playerId?: number) =>
    guildRequests.operate(
      operation,
      playerId ? make(Apply_Guild_S2C, { baseInfo: { playerId } }) : undefined,
    );
  judge(AgreeJoin, 8);
  judge(RejectJoin, 9);
  GuildModule.Ins.applyList = [make(Apply_Guild_S2C, {})];
  judge(AgreeAll);
  for (const [, , args] of line.requests('GuildOperation')) tellWaiters(args, (waiter) => waiter.reply({}));
  judge(RejectJoin, 10);
  const sent = messages('GuildOperation');
  expect(sent.map((message) => Object(message).operationType)).toEqual([AgreeJoin, RejectJoin, AgreeAll]);
});

it("the hall's chat hides the messages of a blocked player at once", async () => {
  const chat = ChatModule.Ins;
  chat.onEnterGame();
  join();
  await show(views.GuildMainView);
  const fromPlayer = (playerId: number) => make(BaseInfo_GameDef_S2C, { playerId, name: `${playerId}` });
  for (const msgId of [8, 9]) {
    const channelType = ChatChannel.EChatChannelTypeGuild;
    chat.AddNewMsg(make(SChatMsg_Chat_S2C, { msgId, channelType, fromPlayer: fromPlayer(msgId) }));
  }
  const messageCount = () => find('chat_mini_list').getComponent(ListView)?.dataProvider?.length;
  // The chat appears with its first message.
  await vi.waitFor(() => expect(messageCount()).toBe(2));
  vi.spyOn(chatTies, 'isBlocked').mockImplementation((id) => id === 8);
  PlayerModule.Ins.dispatchEvent(PlayerModuleEventType.TiesUpdate);
  expect(messageCount()).toBe(1);
  chat.onExitGame();
});

it("the hall's chat shows only messages that fit as a whole", async () => {
  const chat = ChatModule.Ins;
  chat.onEnterGame();
  join();
  await show(views.GuildMainView);
  const say = (msgId: number, content: string) =>
    chat.AddNewMsg(
      make(SChatMsg_Chat_S2C, {
        msgId,
        content,
        channelType: ChatChannel.EChatChannelTypeGuild,
        fromPlayer: make(BaseInfo_GameDef_S2C, { playerId: msgId, name: 'Otter' }),
      }),
    );
  const long = 'There is smoke from the laboratory. '.repeat(2);
  const shown = () =>
    (
      find('chat_mini_list').getComponent(ListView)?.dataProvider as GuildMiniChatItemCompVo[] | undefined
    )?.map(({ chatData }) => chatData.info.msgId);
  for (const [msgId, content] of [long, 'hi', long].entries()) say(msgId + 1, content);
  await vi.waitFor(() => expect(shown()).toEqual([2, 3]));
  chat.onExitGame();
});

describe('founding a guild', () => {
  it('checks both texts, and sends one request, even if the button is tapped again', async () => {
    turnOnWordChecks();
    await show(views.GuildCreationView2);
    box('nameEdt').string = 'Otters';
    box('declarationEdt').string = 'hi';
    const answer = (...texts: string[]) => {
      for (const text of texts) wordChecks.shift()?.(undefined, text);
    };
    tap('confirmBtn');
    tap('confirmBtn');
    // These answers belong to the first tap, which the second one has replaced.
    answer(HARMLESS, HARMLESS);
    expect(line.requests('CreateGuild')).toHaveLength(0);
    answer(EVIL, HARMLESS);
    expect([toasts.splice(0), line.requests('CreateGuild').length]).toEqual([
      ['名称存在敏感词汇，修改失败'],
      0,
    ]);
    tap('confirmBtn');
    UIMgr.Ins.close(views.GuildCreationView2, false);
    answer(HARMLESS, HARMLESS);
    expect(line.requests('CreateGuild')).toHaveLength(0);

    await show(views.GuildCreationView2);
    box('nameEdt').string = 'Otters';
    box('declarationEdt').string = 'hi';
    tap('confirmBtn');
    answer(HARMLESS, HARMLESS);
    tap('confirmBtn');
    expect([wordChecks.length, messages('CreateGuild')]).toEqual([
      0,
      [
        {
          name: 'Otters',
          notice: 'hi',
          icon: 'gonghui_img_tuan1',
          avatar: 'gonghui_img_qizi1',
          requireInfo: { agreeAll: false, requireFightCap: 0, requireLevel: 12 },
          inviteContent: expect.any(String),
        },
      ],
    ]);
    end('CreateGuild');
    line.receive(new CreateGuildR_Guild_S2C(), membership(5));
    expect([toasts, UIMgr.Ins.isOpen(views.GuildCreationView2)]).toEqual([['创建成功'], false]);
  });

  it('draws another name each time its tab opens, until the player has typed one', async () => {
    const random = vi.spyOn(Math, 'random').mockReturnValue(0);
    await show(views.GuildCreationView2);
    const reopenTab = () => {
      for (const tab of [1, 0]) find('route_tab_bar').getComponent(TabBarComponent)?.setIndex(tab);
    };
    const drawn = box('nameEdt').string;
    random.mockReturnValue(0.999);
    reopenTab();
    expect(box('nameEdt').string).not.toBe(drawn);
    box('nameEdt').string = 'Otters';
    reopenTab();
    expect(box('nameEdt').string).toBe('Otters');
    // The next opening suggests another declaration.
    UIMgr.Ins.close(views.GuildCreationView2);
    await show(views.GuildCreationView2);
    expect(['shownName', 'shownWords'].map(textOf)).toEqual(['Otters', box('declarationEdt').string]);
  });

  it('says what is missing, and refuses a flag that the player hasn’t earned', async () => {
    await show(views.GuildCreationView2);
    const press = (name: string, declaration: string) => {
      box('nameEdt').string = name;
      box('declarationEdt').string = declaration;
      tap('confirmBtn');
      return toasts.splice(0);
    };
    expect(press('', '')).toEqual(['名称不能为空']);
    expect(press('We <3 otters', 'b')).toEqual(['名称不能包含<、>或不可见字符']);
    expect(press('a', '')).toEqual(['宣言不能为空']);
    expect(press('a', 'x'.repeat(51))).toEqual(['宣言字数不得超过50个']);
    store.dispatchEvent(GuildModuleEventType.SelectGuildAvatar, {
      index: 11,
      isSelected: true,
      guildAvatarCfg: { avatar: 'gonghui_img_qizi12', condition: '[1,1]' } as never,
    });
    expect(press('a', 'b')).toEqual(['暂未获得该图标']);
    expect(line.requests('CreateGuild')).toHaveLength(0);
  });
});

it('signs in once until the answer arrives, for which an impatient player is told to wait, and again after a refusal', async () => {
  vi.spyOn(SocketMgr.Ins, 'isConnecting').mockReturnValue(true);
  join();
  await show(views.GuildManagerCenterView);
  await clock.advance(500);
  const at = find('signInBtn').toWorld();
  for (let i = 0; i < 2; i++) {
    tapAt(at);
    await clock.advance(6100);
  }
  expect([line.requests('GuildDevote').length, toasts]).toEqual([1, ['上一次的结果还在路上，请稍等']]);
  end('GuildDevote', false);
  tap('signInBtn');
  await clock.advance(6100);
  expect(line.requests('GuildDevote')).toHaveLength(2);
});

it('without a connection, a player who signs in is told so at once, and no effects play', async () => {
  join();
  await show(views.GuildManagerCenterView);
  await clock.advance(500);
  tapAt(find('signInBtn').toWorld());
  expect([toasts, find('signIn_btn_eff').active]).toEqual([['断线重连中…'], false]);
});

it.each([
  ['the lodge', views.GuildManagerCenterView],
  ['the list of guilds', views.GuildApplicationView],
])(
  '%s has room for two lines of the notice, so it shows a longer one without its line breaks',
  async (_, view) => {
    const detail = { guild: { ...ownGuild, notice: 'War at 8!\nBoss at 9\n\nBe kind' } };
    line.receive(new GetPlayerGuildR_Guild_S2C(), { ...membership(5), guildDetail: detail });
    line.receive(new GetGuildListR_Guild_S2C(), { guildList: [detail.guild] });
    await show(view);
    await clock.advance(300);
    expect(textOf('guildDescLb')).toBe('War at 8! Boss at 9 Be kind');
  },
);

it('a sign-in right before midnight doesn’t wait for its effects, so that it counts for that day', async () => {
  join();
  await show(views.GuildManagerCenterView);
  vi.spyOn(TimerManager, 'getLeftTime').mockReturnValue(2);
  tap('signInBtn');
  expect(line.requests('GuildDevote')).toHaveLength(1);
});

describe('the guild settings', () => {
  const { SelectGuildAvatar } = GuildModuleEventType;
  const typed = ['', ' ', '120', '-1', '1.5', 'many', '1e300', '9007199254740991'];

  it('accept only an integer as the required strength, and keep what the player doesn’t change', async () => {
    join();
    await show(views.GuildUpdateRecruitmentView2);
    const { requireInfo } = ownGuild;
    const limits = typed.map((text) => {
      box('applyFightCapEdt').string = text;
      tap('confirmBtn');
      end('ModifyRequire');
      return (messages('ModifyRequire').pop() as { requireInfo: typeof requireInfo })?.requireInfo
        ?.requireFightCap;
    });
    const changes = limits.map((limit, i) => (i && limit === limits[i - 1] ? '-' : limit));
    expect(changes).toEqual([undefined, 0, 120, '-', '-', '-', '-', 2 ** 53 - 1]);
    expect(toasts).toEqual(Array(5).fill('请输入申请战力'));
    line.sent.length = 0;
    find('checkTypePageView').getComponent(PageView)?.turnTo(1, 0);
    tap('confirmBtn');
    tap('confirmBtn');
    const open = { requireFightCap: 70, agreeAll: true, requireLevel: 9 };
    expect(messages('ModifyRequire')).toEqual([{ requireInfo: open, inviteContent: 'come' }]);
  });

  it('change one part of the flag, and mark the part that was chosen last', async () => {
    join();
    await show(views.GuildUpdateRecruitmentView2);
    const bar = find('route_tab_bar').getComponent(TabBarComponent);
    bar?.setIndex(2);
    const chosen = () =>
      rowsOf<GuildAvatarSelectItemVo>('list').flatMap(({ isSelected, index }) => (isSelected ? index : []));
    expect(chosen()).toEqual([2]);
    const choose = (place: number) => {
      const choice = rowsOf<GuildAvatarSelectItemVo>('list')[place];
      choice.isSelected = true;
      store.dispatchEvent(SelectGuildAvatar, choice);
    };
    choose(4);
    bar?.setIndex(0);
    bar?.setIndex(2);
    expect(chosen()).toEqual([4]);
    tap('confirmBtn');
    expect(messages('ChangeAvatar')).toEqual([{ icon: 'gonghui_img_tuan2', avatar: 'gonghui_img_qizi5' }]);
    end('ChangeAvatar', false);
    choose(11);
    tap('confirmBtn');
    expect([toasts, line.requests('ChangeAvatar').length]).toEqual([
      ['暂未获得该旗帜图标，请重新选择其他旗帜图标'],
      1,
    ]);
  });

  it('report success in the older screen only when both requests have succeeded', async () => {
    join();
    for (const isDone of [false, true]) {
      await show(views.GuildUpdateRecruitmentView);
      tap('confirmBtn');
      line.receive(new ModifyRequireR_Guild_S2C(), { guildDetail: membership(5).guildDetail });
      end('ModifyRequire');
      expect(toasts).toEqual([]);
      end('ChangeAvatar', isDone);
      UIMgr.Ins.close(views.GuildUpdateRecruitmentView, false);
    }
    expect(toasts).toEqual(['修改成功']);
    expect(messages('ChangeAvatar').at(-1)).toEqual({ icon: ownGuild.icon, avatar: ownGuild.avatar });
  });

  it('rename at the second price if the first is too high, and keep a refused name in the box', async () => {
    join();
    const affordable = new Set<number>();
    vi.spyOn(EntityDataLoader.Ins, 'checkEnough').mockImplementation((costs) =>
      [...costs].every(([type]) => affordable.has(type)),
    );
    const rename = () => press('guildUpdateNameView', 'confirmBtn');
    await show(views.GuildUpdateNameView);
    rename();
    expect(toasts.splice(0)).toEqual(['材料不足']);
    UIMgr.Ins.close(views.GuildUpdateNameView, false);
    affordable.add(1);
    await show(views.GuildUpdateNameView);
    const nameBox = () => find('guildUpdateNameView').find('nameEdt')?.getComponent(EditBox);
    Object.assign(nameBox() ?? {}, { string: ' Otters ' });
    rename();
    rename();
    end('ChangeName', false);
    expect([messages('ChangeName'), nameBox()?.string]).toEqual([[{ name: 'Otters' }], ' Otters ']);
    // The player's own new name may be using up the card that is shown as the price.
    playerRequests.changeName('Fox', () => true);
    rename();
    expect(messages('ChangeName')).toEqual([{ name: 'Otters' }, { name: 'Fox' }]);
    end('ChangeName', true);
  });
});

describe('the guild boss', () => {
  const { Free, Paid, Buy, Ticket, None } = TryKind;
  it.each([
    // Tries left, tries bought, tickets; kind of the next try, used tries of all.
    [2, 0, 0, Free, '0/5'],
    [1, 0, 4, Free, '1/9'],
    [0, 0, 0, Buy, '2/5'],
    [1, 1, 0, Paid, '2/5'],
    [0, 3, 2, Ticket, '5/7'],
    [1, 3, 2, Paid, '4/7'],
    [0, 3, 0, None, '5/5'],
  ])('%i tries, %i bought, %i tickets', (num, purchasedNum, tickets, kind, count) => {
    const next = nextTry({ num, purchasedNum }, tickets);
    const shown = [next.kind, `${next.used}/${next.total}`, next.price !== undefined];
    expect(shown).toEqual([kind, count, kind === Buy]);
  });

  const stand = (values: object) => {
    store.guildTranscriptInfo = make(GuildTranscriptInfo_GuildTranscript_S2C, values);
  };

  it('is fought with a ticket only when no tries are left', async () => {
    join();
    const tickets = vi.spyOn(BagModule.Ins, 'getItemNumByID').mockReturnValue(0);
    stand({ num: 1, purchasedNum: 0, killedId: 4 });
    await show(views.GuildTranscriptMainView);
    tap('challenge_btn');
    tap('challenge_btn');
    expect([messages('ChallengeGuildTranscript'), find('challenge_btn').active]).toEqual([
      [{ id: 5 }],
      false,
    ]);
    end('ChallengeGuildTranscript');
    await clock.advance(1100);
    expect(find('challenge_btn').active).toBe(true);

    stand({ num: 0, purchasedNum: 3, killedId: 4 });
    tap('challenge_btn');
    expect(toasts).toEqual(['挑战次数不足']);
    tickets.mockReturnValue(2);
    tap('challenge_btn');
    expect(messages('ChallengeGuildTranscript').at(-1)).toEqual({ id: 5, num: 1 });
  });

  it('shows the reward once after a fight, even if its screen has closed meanwhile', () => {
    const open = vi.spyOn(UIMgr.Ins, 'open').mockImplementation(() => {});
    const reward = new SClientReward_GameDef_S2C();
    reward.money.add(make(SReward_GameDef_S2C, { type: 1, code: 2, num: 5 }));
    const shown = () =>
      open.mock.calls
        .filter(([view]) => view === (CommonRewardView as never))
        .map(([, , data]) => Object.keys(data as never as object));
    const takeReward = () =>
      store.dispatchEvent(GuildModuleEventType.ChallengeGuildTranscriptRResponse, reward);
    const closeBattle = (battleType: BattleType) =>
      BattleModule.Ins.dispatchEvent(BattleModuleEventType.BattleViewClose, { battleType } as never);
    const battles = vi.spyOn(BattleModule.Ins, 'battles', 'get');
    battles.mockReturnValue([{ battleType: BattleType.EBattleTypeGuildTranscript } as never]);
    takeReward();
    closeBattle(BattleType.EBattleTypeQualifying);
    expect(shown()).toEqual([]);
    for (let i = 0; i < 2; i++) closeBattle(BattleType.EBattleTypeGuildTranscript);
    expect(shown()).toEqual([['entityList']]);
    // The reply comes after the player has left the fight.
    battles.mockReturnValue([]);
    takeReward();
    expect(shown()).toEqual([['entityList'], ['entityList']]);
  });

  it('takes the price of one fight, although its answer gets lost and the player taps again', async () => {
    join();
    const ask = vi
      .spyOn(CommonModule.Ins, 'showCommonTip')
      .mockImplementation(({ onConfirm }) => onConfirm?.());
    vi.spyOn(EntityDataLoader.Ins, 'checkEnough').mockReturnValue(true);
    stand({ num: 0, purchasedNum: 0, killedId: 4 });
    await show(views.GuildTranscriptMainView);
    const fights = () => {
      tap('challenge_btn');
      return line.requests('ChallengeGuildTranscript').length;
    };
    expect(fights()).toBe(1);
    // The next fight may have another price.
    expect([fights(), ask.mock.calls.length]).toEqual([1, 1]);
    line.close();
    expect([fights(), ask.mock.calls.length, toasts]).toEqual([1, 1, ['上一次的结果还在路上，请稍等']]);
    LostAnswers.Ins.onReloaded();
    expect(fights()).toBe(2);
  });

  it('has no price before a new member knows the number of free tries', async () => {
    store.clearGuildCache();
    join();
    const ask = vi.spyOn(CommonModule.Ins, 'showCommonTip').mockReturnValue();
    await show(views.GuildTranscriptMainView);
    const infoRequests = () => line.requests('GetGuildTranscriptInfo').length;
    const before = infoRequests();
    tap('challenge_btn');
    expect([ask.mock.calls, infoRequests()], 'asks again, as the reply may be lost').toEqual([
      [],
      before + 1,
    ]);
    stand({ num: 0, purchasedNum: 0, killedId: 4 });
    tap('challenge_btn');
    expect(ask).toHaveBeenCalledOnce();
  });

  it('can’t be fought after the last one, whose details are requested once', async () => {
    join();
    const last = GuildTranscriptLO.store.getValues().at(-1)?.id ?? 0;
    stand({ num: 2, purchasedNum: 0, killedId: last });
    line.sent.length = 0;
    await show(views.GuildTranscriptMainView);
    for (let i = 0; i < 5; i++) store.takeBossInfo(last, undefined);
    tap('challenge_btn');
    expect(line.sent.map(([name]) => name)).toEqual(['GetGuildTranscriptDetailInfo']);
    expect(find('boss_killed_img').active).toBe(true);
  });
});

describe('the training centre', () => {
  const { Warrior } = Profession;
  const learn = (skill: Record<number, number>) => {
    store.skillList = [{ professionType: Warrior, skill }];
  };
  /** Gives the player this amount of each item. */
  const setAmounts = (amount: number) =>
    vi
      .spyOn(EntityDataLoader.Ins, 'getDataLoaderByTypeCode')
      .mockReturnValue({ hasNum: amount, icon: '' } as never);

  it('teaches five levels at once if there are as many and the player can pay, otherwise one', () => {
    learn({ 1: 2, 2: 7, 3: 10 });
    setAmounts(1e9);
    const step = (type: number) => nextLesson(Warrior, type)?.upLevel;
    expect([1, 2, 3].map(step)).toEqual([5, 1, undefined]);
    const five = nextLesson(Warrior, 1)?.cost ?? [];
    setAmounts(Math.max(...five.map(([, , num]) => num)) - 1);
    expect(step(1)).toBe(1);
    setAmounts(0);
    expect(step(1)).toBe(1);
  });

  it('unlocks a skill by the level of another one, and refunds the costs of all levels', () => {
    learn({ 1: 2 });
    const canActive = () => trainedSkills(Warrior).get(2)?.canActive;
    expect([canActive(), trainedSkills(Warrior).get(9)?.canActive]).toEqual([false, false]);
    learn({ 1: 3, 2: 0 });
    expect(canActive()).toBe(true);
    const costOf = (level: number) =>
      [...(store.guildSkillCfg.get(Warrior)?.get(1)?.get(level)?.costs?.entites ?? [])].map(({ num }) => num);
    const spent = [1, 2, 3].map(costOf).reduce((sum, cost) => sum.map((num, i) => num + cost[i]));
    store.resetNum = 99;
    const { price, refund } = resetOf(Warrior) ?? {};
    expect([refund?.map(([, , num]) => num), price?.[2]]).toEqual([spent, 300]);
    learn({});
    expect(resetOf(Warrior)).toBeUndefined();
  });

  it('the button names a number of levels only when it raises several', async () => {
    join();
    learn({ 1: 1 });
    setAmounts(1e9);
    await show(views.GuildTrainingCenterView);
    const words = () => find('upgradeBtn').getComponent(CommonButtonComponent)?.string;
    expect(words()).toBe('升 5 级');
    setAmounts(0);
    store.dispatchEvent(GuildModuleEventType.LearnGuildSkillRResponse);
    expect(words()).toBe('升 级');
  });

  it('a double tap learns no further levels at their higher price after a quick reply', async () => {
    join();
    learn({ 1: 0 });
    setAmounts(1e9);
    vi.spyOn(EntityDataLoader.Ins, 'checkEnough').mockReturnValue(true);
    await show(views.GuildTrainingCenterView);
    await clock.advance(500);
    const lessons = async (pause: number) => {
      await clock.advance(pause);
      const place = find('upgradeBtn').toWorld({ x: 0, y: 0 });
      tapAt(place);
      end('LearnGuildSkill');
      learn({ 1: 5 });
      store.dispatchEvent(GuildModuleEventType.LearnGuildSkillRResponse);
      return messages('LearnGuildSkill').length;
    };
    expect([await lessons(0), await lessons(100), await lessons(500)]).toEqual([1, 1, 2]);
  });

  it('requests a lesson once, and a reset only after the player has confirmed its price', async () => {
    join();
    learn({ 1: 1 });
    setAmounts(1e9);
    vi.spyOn(EntityDataLoader.Ins, 'checkEnough').mockReturnValue(true);
    store.hasCloseGuildSkillView = false;
    const dots = new Set<string>();
    vi.spyOn(NoticeMgr.Ins, 'addNoticeImg').mockImplementation(({ name }) => void dots.add(name));
    await show(views.GuildTrainingCenterView);
    await clock.advance(50);
    expect([...dots]).toEqual(['skillItem1', 'upgradeBtn']);
    tap('upgradeBtn');
    tap('upgradeBtn');
    expect(messages('LearnGuildSkill')).toEqual([{ professionType: Warrior, type: 1, num: 5 }]);
    end('LearnGuildSkill');
    tap('skillItem3');
    expect([find('upgradeBtn').active, textOf('conditionLb')]).toEqual([false, '需要上一个技能达到3级']);
    tap('resetBtn');
    await vi.waitFor(async () => {
      await clock.advance(10);
      find('btn_confirm');
    });
    tap('btn_confirm');
    expect(messages('ResetGuildSkill')).toEqual([{ professionType: Warrior }]);
    // The next reset costs more, which isn't known before the reply.
    tap('resetBtn');
    expect(UIMgr.Ins.isOpen(CommonResetView)).toBe(false);
  });
});
