import { AbyssMazeLO } from '#config/table/dungeons';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { RequestGate } from '#extension/socket/RequestGate';
import { RewardList } from '#framework/service/entity/RewardList';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { fightMode } from '#module/battle/fightMode';
import { CommonModule } from '#module/common/CommonModule';
import { NoticeType } from '#module/notice/NoticeType';
import type { AbyssMazeHeroInfo_AbyssMazeHero_S2C as MazeHero } from '#proxy/proto/AbyssMazeHeroProto';
import {
  type AbyssMazeInfo_AbyssMaze_S2C,
  type GetAbyssMazeInfoR_AbyssMaze_S2C,
  type GridInfo_AbyssMaze_S2C,
  MazeGrid,
  MazeStatus,
} from '#proxy/proto/AbyssMazeProto';
import { BattleType } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import { AbyssMazeHeroProxy } from '#proxy/proxy/AbyssMazeHeroProxy';
import { AbyssMazeProxy } from '#proxy/proxy/AbyssMazeProxy';
import { enemiesOf } from '#rules/fight/index';
import { kindOf } from '#rules/maze/layer';
import { revivalCosts } from '#rules/maze/team';
import { BaseModule } from '#runtime/BaseModule';
import { Dictionary } from '#runtime/Dictionary';
import { i18n } from '#runtime/i18n';
import { OpensWith } from '#runtime/MVCRegister';
import { readJson } from '#runtime/readJson';
import { single } from '#runtime/single';
import { hearMazeServer } from './hearMazeServer';
import { type MineClearanceEvents, MineClearanceModuleEventType } from './MineClearanceModuleEventType';
import { mazeNews, mazeTimeLeft } from './mazeTime';
import { MineClearanceView, MinePreView } from './views';

export { MineClearanceModuleEventType };

/** Whole state of a run, which the server sends after each step. */
export type MazeRun = Pick<GetAbyssMazeInfoR_AbyssMaze_S2C, 'info' | 'mapInfo' | 'mapProp' | 'heroList'>;

const mode = fightMode({
  feature: Feature.AbyssMaze,
  open: () => MineClearanceModule.Ins.open(),
  battles: {
    [BattleType.EBattleTypeAbyssMaze]: {
      name: '深渊迷宫',
      again: () => MineClearanceModule.Ins.wayToBoss,
    },
  },
  dots: { [NoticeType.AbyssMaze]: () => MineClearanceModule.Ins.checkRed() },
  entrance: mazeNews,
  ask: (args) => AbyssMazeProxy.Ins.GetAbyssMazeInfoRequest(args),
});

/** Store of the Abyss Maze: a run through a grid of hidden cells, as the server has last sent it. */
@OpensWith(Feature.AbyssMaze, AbyssMazeProxy, AbyssMazeHeroProxy)
export class MineClearanceModule extends BaseModule<MineClearanceEvents> {
  static get Ins(): MineClearanceModule {
    return single(MineClearanceModule);
  }

  /** Slot of the hero whom the last mine has hit; 0: none. */
  mazeBloodPos = 0;
  /** Whether the player hasn't seen the grid yet in this period. */
  _isFirstEnter = true;
  private info: AbyssMazeInfo_AbyssMaze_S2C | undefined;
  private cells = new Dictionary<number, GridInfo_AbyssMaze_S2C>();
  private counts = new Dictionary<MazeGrid, readonly [done: number, total: number]>();
  private heroes = new Dictionary<number, MazeHero>();
  /** Not `mode.request`, which looks for gains after a lost answer: this only asks for data. */
  private readonly opening = new RequestGate();

  override onLoad(): void {
    hearMazeServer(this);
  }

  override onExitGame(): void {
    this.info = undefined;
    this._isFirstEnter = true;
    this.mazeBloodPos = 0;
    this.cells = new Dictionary();
    this.counts = new Dictionary();
    this.heroes = new Dictionary();
  }

  // --- state of the run ---

  getModuleData(): AbyssMazeInfo_AbyssMaze_S2C | undefined {
    return this.info;
  }

  /** Cells by number, from 1, row by row. */
  getMapInfo(): Dictionary<number, GridInfo_AbyssMaze_S2C> {
    return this.cells;
  }

  /** Numbers of mines found, bosses beaten and chests emptied, each with the total. */
  getMapProp(): Dictionary<MazeGrid, readonly [done: number, total: number]> {
    return this.counts;
  }

  /** Heroes in the maze by slot. */
  getBattleHeroList(): Dictionary<number, MazeHero> {
    return this.heroes;
  }

  get isUnderWay(): boolean {
    return this.info?.status === MazeStatus.Gaming;
  }

  /** Number of the boss's cell; 0: the boss hasn't been found yet, or is beaten. */
  get bossCell(): number {
    const found = [...this.cells].find(([, { eventId }]) => kindOf(eventId) === MazeGrid.Boss);
    return found?.[0] ?? 0;
  }

  /** Hero code of the boss of this layer; 0: none. */
  get bossHero(): number {
    const enemies = enemiesOf(AbyssMazeLO.get(this.info?.curLayer ?? 0));
    return enemies.find(({ isBoss }) => isBoss)?.code ?? 0;
  }

  /** Whether the boss of this layer is beaten, and the way to the next one is open. */
  get hasDoor(): boolean {
    return this.cells.find(({ eventId }) => kindOf(eventId) === MazeGrid.NextLevel) !== undefined;
  }

  /** Starts a fight against the boss; undefined if there is none to fight, or if all heroes have fallen. */
  get wayToBoss(): (() => void) | undefined {
    const { bossCell } = this;
    return bossCell && this.hasStandingHero ? () => this.tapCell(bossCell) : undefined;
  }

  private get hasStandingHero(): boolean {
    return this.heroes.find(({ isAlive }) => isAlive) !== undefined;
  }

  /** Whether the maze is open and the player hasn't seen its grid yet in this period. */
  checkRed(): boolean {
    return this._isFirstEnter && mazeTimeLeft() !== undefined && this.info?.status !== MazeStatus.End;
  }

  /** Turns the red dot off once the player has seen the grid. */
  noteVisit(): void {
    if (!NoticeMgr.Ins.isNoticeShow(NoticeType.AbyssMaze)) return;
    this._isFirstEnter = false;
    NoticeMgr.Ins.updateNotice(NoticeType.AbyssMaze);
  }

  // --- the player's actions ---

  /** Opens the current run, or the screen where a run begins. */
  open(): void {
    if (mazeTimeLeft() === undefined) {
      CommonModule.Ins.switchMainState(Feature.Campaign);
      PopMgr.Ins.show(i18n('暂未开启'));
      // The maze's card also names the opening days, but may be out of sight.
      PopMgr.Ins.show(mazeNews().tip1 ?? '');
      return;
    }
    const { info } = this;
    if (!info) {
      // The data are missing after a lost reply, so they are requested again.
      const goOn = () => this.info && this.open();
      this.opening.ask((args) => AbyssMazeProxy.Ins.GetAbyssMazeInfoRequest(args), goOn);
      return;
    }
    CommonModule.Ins.switchMainState(Feature.Campaign);
    UIMgr.Ins.open(info.status === MazeStatus.Zero ? MinePreView : MineClearanceView, UILayerType.FullScreen);
  }

  /** Starts a run. `formation`: uuids of the heroes by slot. */
  start(formation: Readonly<Record<number, string>>): void {
    // The player may have closed the dialog before the answer, and confirmed it again.
    if (this.isUnderWay) this.dispatchEvent(MineClearanceModuleEventType.enterSuccsee);
    else mode.request((args) => AbyssMazeProxy.Ins.StartGameRequest({ formation }, args));
  }

  /**
   * Opens a hidden cell, or uses what an open one holds: a chest, the boss or the door to the next layer. Players tap one
   * after another, so each waits for the last answer. It doesn't count if that has changed the cell, or if the player has
   * left the maze meanwhile.
   */
  tapCell(index: number): void {
    const look = () => {
      const { isTurn, eventId } = this.cells.get(index) ?? {};
      return `${UIMgr.Ins.place.mainScreen} ${this.info?.curLayer} ${isTurn} ${eventId}`;
    };
    const seen = look();
    mode.whenFree(() => {
      if (look() === seen) this.useCell(index);
    }, index);
  }

  private useCell(index: number): void {
    const { isTurn = false, eventId = 0 } = this.cells.get(index) ?? {};
    const proxy = AbyssMazeProxy.Ins;
    const kind = kindOf(eventId);
    if (kind === MazeGrid.TreasureChest) mode.request((args) => proxy.GetRewardRequest({ index }, args));
    else if (!this.isUnderWay) {
      // The last boss ends the run, and leaves a door that leads nowhere.
      if (kind === MazeGrid.NextLevel) PopMgr.Ins.show(i18n('这里已经是最后一层了'));
    } else if (kind === MazeGrid.NextLevel) this.goDown();
    else if (isTurn && kind !== MazeGrid.Boss) return;
    else if (!this.hasStandingHero) {
      PopMgr.Ins.show(i18n('大家都倒下了，先复活一位吧'));
    } else if (isTurn) mode.request((args) => proxy.ChallengeRequest({ index }, args));
    else mode.request((args) => proxy.KnockFloorRequest({ index }, args));
  }

  /** Goes to the next layer. The player is asked first if chests are left, as there is no way back to them. */
  private goDown(): void {
    const goOn = () => mode.request((args) => AbyssMazeProxy.Ins.NextLevelRequest(args));
    const chests = [...this.cells].flatMap(([, { eventId }]) =>
      kindOf(eventId) === MazeGrid.TreasureChest ? eventId : [],
    );
    if (!chests.length) {
      goOn();
      return;
    }
    const contents = readJson(AbyssMazeLO.get(this.info?.curLayer ?? 0)?.chests);
    const things = contents.flatMap(([event, rewards]) => (chests.includes(event) ? rewards : []));
    CommonModule.Ins.showCommonTip({
      commonTips: i18n('还有${0}个宝箱没有打开，去下一层就拿不到了。要走吗？', chests.length),
      commonTips2: RewardList.parserData(things)
        .entites.map(({ name, num }) => name + NumberFormatUtils.formatNumStyle1(num, ' x'))
        .join('  '),
      onConfirm: goOn,
    });
  }

  /** Swaps two slots, one of which may be free. After a failure, `updateHeroList` lets screens show the old order. */
  swapHeroes(from: number, to: number): void {
    const goBack = () => this.dispatchEvent(MineClearanceModuleEventType.updateHeroList);
    if (mode.mustWait()) {
      goBack();
      return;
    }
    const slots: Readonly<Record<number, number>> = { [from]: to, [to]: from };
    const formation = Object.fromEntries(
      [...this.heroes].map(([slot, { hero }]) => [slots[slot] ?? slot, hero?.uuid ?? '']),
    );
    mode.request(
      (args) => AbyssMazeHeroProxy.Ins.ChangeFormationRequest({ formation }, args),
      (failure) => failure && goBack(),
    );
  }

  revive({ hero, resurrectionnum }: MazeHero): void {
    if (mode.mustWait() || !hero || !revivalCosts(resurrectionnum)?.checkEnough(true)) return;
    mode.request((args) => AbyssMazeHeroProxy.Ins.ResurrectionRequest({ uuid: [hero.uuid] }, args));
  }

  // --- data from the server ---

  /** Stores a run, then calls `tell`. Both wait for the end of a fight, so that no screen reveals its result early. */
  take({ info, mapInfo, mapProp, heroList }: MazeRun, tell: () => void): void {
    mode.afterFight(() => {
      // The red dot shows again in a new period.
      if (this.info?.status !== MazeStatus.Zero && info?.status === MazeStatus.Zero)
        this._isFirstEnter = true;
      this.info = info;
      this.cells = mapInfo;
      this.counts = new Dictionary();
      for (const [kind, { done, total }] of mapProp) this.counts.add(kind, [done, total]);
      this.setHeroes(heroList);
      tell();
      NoticeMgr.Ins.updateNotice(NoticeType.AbyssMaze);
    });
  }

  takeHeroes(heroList: Iterable<MazeHero>): void {
    mode.afterFight(() => {
      this.setHeroes(heroList);
      this.dispatchEvent(MineClearanceModuleEventType.updateHeroList);
    });
  }

  private setHeroes(heroList: Iterable<MazeHero>): void {
    this.heroes = new Dictionary();
    for (const member of heroList) if (member.hero) this.heroes.add(member.hero.pos, member);
  }
}
