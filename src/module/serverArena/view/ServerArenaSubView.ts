import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import { CommonBuyTimesPanel } from '#module/common/views';
import { NoticeType } from '#module/notice/NoticeType';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { ArenaPage } from '#module/season_arena/view/ArenaPage';
import { BattleType } from '#proxy/proto/BattleProto';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { PROMOTED_SHARE } from '#rules/arena/points';
import { i18n } from '#runtime/i18n';
import { ServerArenaModuleEventType as ArenaEvent, ServerArenaModule } from '../ServerArenaModule';
import { ServerArenaKingAreaView, ServerArenaRecordPanel } from '../views';
import { zoneLook } from '../zones';

/** The ticket for one more fight. */
const TICKET = { type: EntityType.EEntityTypeItem, code: 30000159 };

/** Page of the arena of all servers. */
export class ServerArenaSubView extends ArenaPage {
  override skinName = 'serverArena/prefabs/subViews/serverArenaSubView';
  protected readonly feature = Feature.ServerArena;
  protected readonly notice = NoticeType.ServerArena;
  private readonly ui = this.parts({
    title: Label,
    challengeList: ScrollerListComponent,
    myRank: Label,
    myFight: Label,
    myScore: Label,
    weekWords: Label,
    curChallengeNum: Label,
    challengeIcon: GameSprite,
    addChallengeTimesBtn: GameButton,
    recordBtn: GameButton,
    helpBtn: GameButton,
    rankBtn: GameButton,
    rewardBtn: GameButton,
    refreshBtn: GameButton,
    kingArenaBtn: GameButton,
    skipGroup: GameButton,
    skipImg: Node,
  });

  override init(root: Node, standsAlone?: boolean): void {
    super.init(root, standsAlone);
    const { type, code } = TICKET;
    this.ui.challengeIcon.source = EntityDataLoader.Ins.getDataLoaderByTypeCode(type, code)?.icon ?? '';
  }

  override updateView(): void {
    super.updateView();
    this.ui.weekWords.string = i18n('每周前${0}%晋级更高赛区', 100 * PROMOTED_SHARE);
    // Another player may have challenged this one since the last visit.
    ServerArenaModule.Ins.askForInfo();
    this.drawZone();
    this.drawFoes();
    this.drawOwnRecord();
    this.drawSkip();
  }

  override addEvents(): void {
    super.addEvents();
    const { ui } = this;
    const store = ServerArenaModule.Ins;
    const taps: readonly (readonly [GameButton, () => void])[] = [
      [ui.helpBtn, () => this.openHelp()],
      [ui.addChallengeTimesBtn, () => this.offerFights()],
      [
        ui.skipGroup,
        () => {
          store.isSkipBattle = !store.isSkipBattle;
        },
      ],
    ];
    const tapsWhileOpen: readonly (readonly [GameButton, () => void])[] = [
      [ui.recordBtn, () => UIMgr.Ins.open(ServerArenaRecordPanel, UILayerType.View)],
      [ui.rankBtn, () => this.openRanks('ServerArenaRank')],
      [ui.rewardBtn, () => this.openRanks(zoneLook(store.warType).rewards)],
      [ui.refreshBtn, () => store.refresh()],
      [ui.kingArenaBtn, () => UIMgr.Ins.open(ServerArenaKingAreaView, UILayerType.View)],
    ];
    for (const [button, act] of taps) this.onTap(button, act);
    for (const [button, act] of tapsWhileOpen) {
      this.onTap(button, () => this.checkOpen() && act());
    }
    this.hear(store, ArenaEvent.serverInfoUpdate, this.drawOwnRecord);
    this.hear(store, ArenaEvent.serverInfoUpdate, this.drawStrengths);
    this.hear(store, ArenaEvent.chalListUpdate, this.drawFoes);
    this.hear(store, ArenaEvent.warTypeUpdate, this.drawZone);
    this.hear(store, ArenaEvent.skipBattleUpdate, this.drawSkip);
    this.hear(store, ArenaEvent.RefreshRResponse, () => PopMgr.Ins.show(i18n('刷新成功')));
    this.hear(PlayerModule.Ins, PlayerModuleEventType.PlayerFightUpdate, this.drawStrengths);
    BattleMgr.Ins.onViewShow(BattleType.EBattleTypeServerArena);
  }

  override removeEvents(): void {
    BattleMgr.Ins.onViewHide(BattleType.EBattleTypeServerArena);
  }

  protected onChallenge(playerId: number): void {
    const store = ServerArenaModule.Ins;
    if (!this.checkOpen()) return;
    if (store.fightsLeft <= 0) this.offerFights();
    else if (store.isSkipBattle) store.challenge(playerId);
    else this.askForTeam(playerId);
  }

  protected challenge(playerId: number): void {
    ServerArenaModule.Ins.challenge(playerId);
  }

  /** Whether the arena is open. A player who doesn't take part gets a message, and the server checks his request. */
  private checkOpen(): boolean {
    const store = ServerArenaModule.Ins;
    if (!store.checkOpen()) return false;
    if (!store.inWar) PopMgr.Ins.show(store.strangersTip);
    return true;
  }

  private offerFights(): void {
    const { serverArenaInfo, dailyMaxBuyChallengeCount } = ServerArenaModule.Ins;
    UIMgr.Ins.open(CommonBuyTimesPanel, UILayerType.View, {
      moduleId: Feature.ServerArena,
      hasBuyNum: serverArenaInfo?.buyChalCount ?? 0,
      maxBuyNum: dailyMaxBuyChallengeCount,
      itemCfg: TICKET,
      buyCB: (num) => ServerArenaModule.Ins.buyFights(num),
    });
  }

  private drawZone(): void {
    this.ui.title.string = i18n(zoneLook(ServerArenaModule.Ins.warType).name);
  }

  private drawOwnRecord(): void {
    const { ui } = this;
    const { rank = 0, grade = 0, dailyCount = 0 } = ServerArenaModule.Ins.serverArenaInfo ?? {};
    ui.myRank.string = i18n('我的排名：${0}', rank || '—');
    ui.myScore.string = i18n('积分：${0}', grade);
    ui.curChallengeNum.string = String(dailyCount);
    this.showStrength(ui.myFight);
  }

  private drawFoes(): void {
    this.ui.challengeList.setData(this.rowsOf(ServerArenaModule.Ins.chalList));
  }

  private drawStrengths(): void {
    this.showStrength(this.ui.myFight);
    this.ui.challengeList.setData(this.rowsOf(ServerArenaModule.Ins.chalList), { keepPlace: true });
  }

  private drawSkip(): void {
    this.ui.skipImg.active = ServerArenaModule.Ins.isSkipBattle;
  }
}
