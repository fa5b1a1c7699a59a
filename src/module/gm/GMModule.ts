/*
 * Holds what the testers' console needs during a game session: the texts typed into it, the
 * favourite commands and the calls that send commands to the server. `onEnterGame` loads the saved
 * data, registers the test battle and, where the console is offered, shows its button once the
 * main screen is open; `onExitGame` takes the battle registration back. Typed texts live in a map
 * and reach the saved object only through `saveCacheData`. Server calls pass through `oper`, while
 * `order` and `send` add what happens on the answer.
 */
import { GameMgr } from '#core/manager/GameMgr';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleModule } from '#module/battle/BattleModule';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import { BattleModuleConfig } from '#module/battle/vos/BattleModuleConfig';
import { MainView } from '#module/main/views';
import { BattleType } from '#proxy/proto/BattleProto';
import type { MakeTestOperR_Test_S2C } from '#proxy/proto/TestProto';
import { TestProxy } from '#proxy/proxy/TestProxy';
import { BaseModule } from '#runtime/BaseModule';
import { Dictionary } from '#runtime/Dictionary';
import { i18n } from '#runtime/i18n';
import { List } from '#runtime/List';
import { OpensWith } from '#runtime/MVCRegister';
import { single, whenMade } from '#runtime/single';
import { tryReadJson } from '#runtime/tryReadJson';
import { GMModuleVo } from './GMModuleVo';
import { hearTestServer } from './hearTestServer';
import { offersConsole } from './offersConsole';
import { GMButton } from './views';

const CACHE_KEY = 'GMModule';
const TEST_BATTLE = BattleType.EBattleTypeTest;

type KeyPart = string | number;
type Answer = (reply: MakeTestOperR_Test_S2C) => void;

/** Store of the testers' console: keeps the typed texts and runs the server's commands. Players never see it. */
@OpensWith(offersConsole, TestProxy)
export class GMModule extends BaseModule {
  static get Ins(): GMModule {
    return single(GMModule);
  }

  /**
   * Undefined until `loadCacheData` runs and again after `onExitGame`. Favourites then read as
   * off, and saving does nothing.
   */
  private vo: GMModuleVo | undefined;
  private texts = new Map<string, string>();

  get moduleVo(): GMModuleVo | undefined {
    return this.vo;
  }

  override onEnterGame(): void {
    this.loadCacheData();
    // The listener and the config are registered before `checkOpen` is asked, so the test battle
    // is set up even where the button stays hidden.
    BattleMgr.Ins.addListener(TEST_BATTLE, this.startBattle, this);
    BattleModule.Ins.setConfig(
      TEST_BATTLE,
      new BattleModuleConfig({ name: i18n('测试战斗'), isModal: true }),
    );
    // Checked now, as `SDKMgr` keeps the default of the first caller, and other callers pass another one.
    if (!this.checkOpen()) return;
    const showButton = () => UIMgr.Ins.open(GMButton, UILayerType.GM);
    this.hear(UIMgr.Ins, UIEventType.OpenAnimationDone, (name) => {
      if (name === MainView.name) showButton();
    });
    // The main screen may be open already.
    if (UIMgr.Ins.isOpen(MainView)) showButton();
  }

  override onExitGame(): void {
    this.vo = undefined;
    // Needs the same method and target that `onEnterGame` passed to `addListener`, or the two
    // would not match.
    BattleMgr.Ins.removeListener(TEST_BATTLE, this.startBattle, this);
    BattleModule.Ins.removeConfig(TEST_BATTLE);
    this.clearCacheData();
  }

  checkOpen(): unknown {
    return offersConsole();
  }

  // --- typed texts ---

  getCommandCache(a: KeyPart, b: KeyPart, c: KeyPart): string {
    // The parts joined by underscores form the key, so ('shop', 1, 2) reads `shop_1_2`. A key that
    // was not stored gives an empty text.
    return this.texts.get(`${a}_${b}_${c}`) ?? '';
  }

  /** Keeps the text in memory; `saveCacheData` saves it. */
  setCommandCache(a: KeyPart, b: KeyPart, c: KeyPart, text: string): void {
    this.texts.set(`${a}_${b}_${c}`, text);
  }

  isFavourite(caption: string): boolean {
    return this.vo?.favourites.contains(caption) ?? false;
  }

  setFavourite(caption: string, isOn: boolean): void {
    // An unchanged state ends here, so a caption is not added twice and nothing is saved
    // needlessly.
    if (!this.vo || isOn === this.isFavourite(caption)) return;
    if (isOn) this.vo.favourites.add(caption);
    else this.vo.favourites.remove(caption);
    this.saveCacheData();
  }

  override loadCacheData(): void {
    this.vo = UserCacheMgr.Ins.getData(CACHE_KEY, GMModuleVo) ?? new GMModuleVo();
    // Without a readable object the map starts empty. `String` guards against saved values of
    // another type: a 5 becomes '5'.
    const texts = tryReadJson<Record<string, string>>(this.vo.commandCache) ?? {};
    this.texts = new Map(Object.entries(texts).map(([key, text]) => [key, String(text)]));
  }

  override saveCacheData(): void {
    if (!this.vo) return;
    // The saved object holds the texts as one JSON string, which `loadCacheData` turns back into a
    // map.
    this.vo.commandCache = JSON.stringify(Object.fromEntries(this.texts));
    UserCacheMgr.Ins.saveData(CACHE_KEY, this.vo);
  }

  // --- the server's commands ---

  /** Runs a command of the server. `extra` is JSON. */
  oper(cmd: string, extra?: string, answer?: Answer): void {
    TestProxy.Ins.MakeTestOperRequest(extra === undefined ? { cmd } : { cmd, extra }, answer ? [answer] : []);
  }

  /** Runs a command of the server, shows its result and reloads all stores, as any data may have changed. */
  order(cmd: string, extra?: string): void {
    this.oper(cmd, extra, ({ retExtra }) => {
      // An empty `retExtra` also falls back to the general success text.
      PopMgr.Ins.show(retExtra || i18n('执行成功'));
      GameMgr.Ins.refreshStores();
    });
  }

  /** Sends any message by the names of its module and itself. The server looks up its numbers. */
  send(module: string, name: string, fields?: object): void {
    // Takes two round trips: the first answer brings the ids, and only then is the message itself
    // built and sent. An error, a missing id, an id of 0 or an unknown message ends the call
    // silently.
    this.oper('getPackageAndOperId', JSON.stringify({ cmd: name, module }), ({ err, retExtra }) => {
      if (err > 0) return;
      const ids = tryReadJson<{ id1?: number; id2?: number }>(retExtra);
      if (!ids?.id1 || !ids.id2) return;
      const info = SocketMgr.Ins.getProtoInfo(ids.id1, ids.id2);
      if (!info) return;
      const message = Object.assign(new info.classInfo(), fields);
      this.log('测试调用', ids, message);
      SocketMgr.Ins.send(ids.id1, ids.id2, message, []);
    });
  }

  toDic<V>(record: Readonly<Record<string, V>> | undefined): Dictionary<string, V> | null {
    if (!record) return null;
    const dictionary = new Dictionary<string, V>();
    for (const [key, value] of Object.entries(record)) dictionary.add(key, value);
    return dictionary;
  }

  toList<V>(values: readonly V[] | undefined): List<V> | null {
    // An empty array still gives an empty list; only a missing one gives null.
    return values ? List.from(values) : null;
  }

  startBattle(): void {
    BattleMgr.Ins.startBattle(TEST_BATTLE);
  }
}

whenMade(TestProxy, hearTestServer);
