import { CreepLO } from '#config/table/CreepLO';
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
import { mazeTimeLeft } from './mazeTime';
import { MineClearanceView, MinePreView } from './views';

export { MineClearanceModuleEventType };

/** Everything as the server tells it after each step. */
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
  ask: (args) => AbyssMazeProxy.Ins.GetAbyssMazeInfoRequest(args),
});

/** The run through the maze of hidden cells, as the server has told it last. */
@OpensWith(Feature.AbyssMaze, AbyssMazeProxy, AbyssMazeHeroProxy)
export class MineClearanceModule extends BaseModule<MineClearanceEvents> {
  static get Ins(): MineClearanceModule {
    return single(MineClearanceModule);
  }

  /** The slot of the hero whom the last mine has struck, or 0. */
  mazeBloodPos = 0;
  /** Until the grid was first seen. */
  _isFirstEnter = true;
  private info: AbyssMazeInfo_AbyssMaze_S2C | undefined;
  private cells = new Dictionary<number, GridInfo_AbyssMaze_S2C>();
  private counts = new Dictionary<MazeGrid, readonly [done: number, total: number]>();
  private heroes = new Dictionary<number, MazeHero>();
  /** One step at a time: the next one depends on what this one brings. */
  private readonly gate = new RequestGate();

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

  // --- what there is ---

  getModuleData(): AbyssMazeInfo_AbyssMaze_S2C | undefined {
    return this.info;
  }

  /** The cells, from 1, row by row. */
  getMapInfo(): Dictionary<number, GridInfo_AbyssMaze_S2C> {
    return this.cells;
  }

  /** How many mines are found, bosses beaten and chests emptied, and of how many. */
  getMapProp(): Dictionary<MazeGrid, readonly [done: number, total: number]> {
    return this.counts;
  }

  /** Who is in the maze, by his slot. */
  getBattleHeroList(): Dictionary<number, MazeHero> {
    return this.heroes;
  }

  get isUnderWay(): boolean {
    return this.info?.status === MazeStatus.Gaming;
  }

  /** 0: nobody has found him, or he is beaten. */
  get bossCell(): number {
    const found = [...this.cells].find(([, { eventId }]) => kindOf(eventId) === MazeGrid.Boss);
    return found?.[0] ?? 0;
  }

  /** Hero code of the boss of this layer; 0: none. */
  get bossHero(): number {
    const row = AbyssMazeLO.get(this.info?.curLayer ?? 0);
    const slots = row ? [row.creep1, row.creep2, row.creep3, row.creep4, row.creep5] : [];
    const boss = slots.map((slot) => readJson(slot)).find(([, isBoss]) => isBoss);
    return CreepLO.get(boss?.[0] ?? 0)?.heroId ?? 0;
  }

  /** Who has lost against him and still stands may try again. */
  get wayToBoss(): (() => void) | undefined {
    const { bossCell } = this;
    return bossCell && this.isAnybodyStanding ? () => this.tapCell(bossCell) : undefined;
  }

  private get isAnybodyStanding(): boolean {
    return this.heroes.find(({ isAlive }) => isAlive) !== undefined;
  }

  /** The maze is open, and the player hasn't looked into it yet. */
  checkRed(): boolean {
    return this._isFirstEnter && mazeTimeLeft() !== undefined && this.info?.status !== MazeStatus.End;
  }

  /** The grid is on the screen: from now on nothing calls there. */
  noteVisit(): void {
    if (!NoticeMgr.Ins.isNoticeShow(NoticeType.AbyssMaze)) return;
    this._isFirstEnter = false;
    NoticeMgr.Ins.updateNotice(NoticeType.AbyssMaze);
  }

  // --- what the player does ---

  /** Leads into the run, or to where one begins. */
  open(): void {
    if (mazeTimeLeft() === undefined) {
      // Its entrance there tells when.
      CommonModule.Ins.switchMainState(Feature.Campaign);
      PopMgr.Ins.show(i18n('暂未开启'));
      return;
    }
    const { info } = this;
    if (!info) {
      // The answer was lost. Now the player waits for it.
      const goOn = () => this.info && this.open();
      this.gate.ask((args) => AbyssMazeProxy.Ins.GetAbyssMazeInfoRequest(args), goOn);
      return;
    }
    CommonModule.Ins.switchMainState(Feature.Campaign);
    UIMgr.Ins.open(info.status === MazeStatus.Zero ? MinePreView : MineClearanceView, UILayerType.FullScreen);
  }

  /** Slot to uuid. */
  start(formation: Readonly<Record<number, string>>): void {
    this.ask((args) => AbyssMazeProxy.Ins.StartGameRequest({ formation }, args));
  }

  /** Opens a cell, or does what can be done with what lies there. */
  tapCell(index: number): void {
    const { isTurn = false, eventId = 0 } = this.cells.get(index) ?? {};
    const proxy = AbyssMazeProxy.Ins;
    const kind = kindOf(eventId);
    if (kind === MazeGrid.TreasureChest) this.ask((args) => proxy.GetRewardRequest({ index }, args));
    else if (!this.isUnderWay) return;
    else if (kind === MazeGrid.NextLevel) this.goDown();
    else if (isTurn && kind !== MazeGrid.Boss) return;
    else if (!this.isAnybodyStanding) {
      PopMgr.Ins.show(i18n('大家都倒下了，先复活一位吧'));
    } else if (isTurn) this.ask((args) => proxy.ChallengeRequest({ index }, args));
    else this.ask((args) => proxy.KnockFloorRequest({ index }, args));
  }

  /** What lies in the chests stays behind. */
  private goDown(): void {
    const goOn = () => this.ask((args) => AbyssMazeProxy.Ins.NextLevelRequest(args));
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
      clickCB: ({ type }) => type && goOn(),
    });
  }

  /** The two change places; one of the slots may be free. Whoever shows that already hears if nothing comes of it. */
  swapHeroes(from: number, to: number): void {
    const goBack = () => this.dispatchEvent(MineClearanceModuleEventType.updateHeroList);
    if (this.gate.isBusy) {
      goBack();
      return;
    }
    const slots: Readonly<Record<number, number>> = { [from]: to, [to]: from };
    const formation = Object.fromEntries(
      [...this.heroes].map(([slot, { hero }]) => [slots[slot] ?? slot, hero?.uuid ?? '']),
    );
    this.ask((args) => AbyssMazeHeroProxy.Ins.ChangeFormationRequest({ formation }, args), goBack);
  }

  revive({ hero, resurrectionnum }: MazeHero): void {
    if (!hero || !revivalCosts(resurrectionnum)?.checkEnough(true)) return;
    this.ask((args) => AbyssMazeHeroProxy.Ins.ResurrectionRequest({ uuid: [hero.uuid] }, args));
  }

  // --- what comes of it ---

  /** Takes all of a run, and tells of it then. Nothing tells the end of a fight before the player has seen it. */
  take({ info, mapInfo, mapProp, heroList }: MazeRun, tell: () => void): void {
    mode.afterFight(() => {
      // The next period calls again.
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

  /** What is refused can't be done any more: the player has seen something old. */
  private ask(send: (args: unknown[]) => void, onFailure?: () => void): void {
    this.gate.ask(send, (failure) => {
      if (failure) onFailure?.();
      if (failure?.reason === 'refused') mode.ask();
    });
  }
}
