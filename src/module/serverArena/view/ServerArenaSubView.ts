import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import { CommonBuyTimesPanel } from '#module/common/views';
import { NoticeType } from '#module/notice/NoticeType';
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
  protected readonly store = ServerArenaModule.Ins;
  protected readonly records = ServerArenaRecordPanel;
  protected readonly ranks = 'ServerArenaRank';
  private readonly ui = this.parts({
    title: Label,
    myRank: Label,
    myFight: Label,
    myScore: Label,
    weekWords: Label,
    curChallengeNum: Label,
    challengeIcon: GameSprite,
    addChallengeTimesBtn: GameButton,
    kingArenaBtn: GameButton,
  });

  protected get rewards(): string {
    return zoneLook(this.store.warType).rewards;
  }

  protected get ownLabels(): readonly [Label, Label, Label] {
    return [this.ui.myRank, this.ui.myScore, this.ui.myFight];
  }

  protected get own() {
    return this.store.serverArenaInfo;
  }

  protected get isSkipped(): boolean {
    return this.store.isSkipBattle;
  }
  protected set isSkipped(value: boolean) {
    this.store.isSkipBattle = value;
  }

  override init(): void {
    this.ui.challengeIcon.source = EntityDataLoader.Ins.iconOf(TICKET);
  }

  override updateView(): void {
    this.ui.weekWords.string = i18n('每周前${0}%晋级更高赛区', 100 * PROMOTED_SHARE);
    // Another player may have challenged this one since the last visit.
    this.store.askForInfo();
    this.drawZone();
    super.updateView();
  }

  override addEvents(): void {
    super.addEvents();
    this.onTap(this.ui.addChallengeTimesBtn, this.offerFights);
    this.onTapWhileOpen(this.ui.kingArenaBtn, () =>
      UIMgr.Ins.open(ServerArenaKingAreaView, UILayerType.View),
    );
    this.hear(this.store, ArenaEvent.serverInfoUpdate, this.drawOwnRecord);
    this.hear(this.store, ArenaEvent.serverInfoUpdate, this.drawStrengths);
    this.hear(this.store, ArenaEvent.chalListUpdate, this.drawFoes);
    this.hear(this.store, ArenaEvent.warTypeUpdate, this.drawZone);
    this.hear(this.store, ArenaEvent.skipBattleUpdate, this.drawSkip);
    this.hear(this.store, ArenaEvent.RefreshRResponse, () => PopMgr.Ins.show(i18n('刷新成功')));
    BattleMgr.Ins.onViewShow(BattleType.EBattleTypeServerArena);
  }

  override removeEvents(): void {
    BattleMgr.Ins.onViewHide(BattleType.EBattleTypeServerArena);
  }

  /** A player who doesn't take part gets a message, but isn't held back: the server checks the request. */
  protected override checkOpen(): boolean {
    if (!this.store.checkOpen()) return false;
    if (!this.store.inWar) PopMgr.Ins.show(this.store.strangersTip);
    return true;
  }

  protected checkFights(): boolean {
    if (this.store.fightsLeft > 0) return true;
    this.offerFights();
    return false;
  }

  protected override drawOwnRecord(): void {
    super.drawOwnRecord();
    this.ui.curChallengeNum.string = String(this.own?.dailyCount ?? 0);
  }

  private offerFights(): void {
    const { store } = this;
    // The answer to the last purchase may bring some.
    if (store.mustWait()) return;
    UIMgr.Ins.open(CommonBuyTimesPanel, UILayerType.View, {
      moduleId: Feature.ServerArena,
      get hasBuyNum() {
        return store.serverArenaInfo?.buyChalCount ?? 0;
      },
      maxBuyNum: store.dailyMaxBuyChallengeCount,
      itemCfg: TICKET,
      buyCB: (num) => store.buyFights(num),
    });
  }

  private drawZone(): void {
    this.ui.title.string = i18n(zoneLook(this.store.warType).name);
  }
}
