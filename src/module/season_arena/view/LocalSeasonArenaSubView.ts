import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import { ConstLO } from '#config/table/ConstLO';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { NoticeType } from '#module/notice/NoticeType';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { rewardRows, rewardsOf } from '#module/rank/ownRewards';
import { Feature } from '#proxy/proto/CommonProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { i18n } from '#runtime/i18n';
import { SeasonArenaModule, SeasonArenaType } from '../SeasonArenaModule';
import { SeasonArenaBattleRecordView } from '../views';
import { ArenaPage } from './ArenaPage';

const [QUALIFIED_COLOR, MISSED_COLOR] = ['#4ea32a', '#a98459'];

/** The arena of the player's own server. */
export class LocalSeasonArenaSubView extends ArenaPage {
  override skinName = 'season_arena/prefabs/view/local_season_arena_sub_view';
  protected readonly feature = Feature.SeasonArena;
  protected readonly notice = NoticeType.seasonArena;
  private readonly ui = this.parts({
    resourceBar: ResourceBarComponent,
    my_ranking_lb: Label,
    my_power_lb: Label,
    my_integral_lb: Label,
    serverArenaOpenRank: Label,
    dayRewards: ListView,
    challengeList: ScrollerListComponent,
    rankBtn: GameButton,
    helpBtn: GameButton,
    rewardBtn: GameButton,
    recordBtn: GameButton,
    refreshBtn: GameButton,
    skipGroup: GameButton,
    skipImg: Node,
  });

  override updateView(): void {
    super.updateView();
    const { costLoader, chalList } = SeasonArenaModule.Ins;
    // Fights of other players change this player's record.
    if (chalList.length) SeasonArenaModule.Ins.askForInfo();
    else SeasonArenaModule.Ins.refresh();
    this.ui.resourceBar.setData({ data: costLoader ? [[costLoader.type, costLoader.code, true]] : [] });
    this.drawOwnRecord();
    this.drawFoes();
    this.drawSkip();
  }

  override addEvents(): void {
    super.addEvents();
    const { ui } = this;
    const store = SeasonArenaModule.Ins;
    const taps: readonly (readonly [GameButton, () => void])[] = [
      [ui.rankBtn, () => this.openRanks('SeasonArenaRank')],
      [ui.rewardBtn, () => this.openRanks('SeasonArenaReward')],
      [ui.recordBtn, () => UIMgr.Ins.open(SeasonArenaBattleRecordView, UILayerType.View)],
      [ui.helpBtn, () => this.openHelp()],
      [ui.refreshBtn, () => store.refresh()],
      [ui.skipGroup, () => this.toggleSkip()],
    ];
    for (const [button, act] of taps) this.onTap(button, act);
    this.hear(store, SeasonArenaType.InfoUpdate, this.drawOwnRecord);
    this.hear(store, SeasonArenaType.InfoUpdate, this.drawStrengths);
    this.hear(store, SeasonArenaType.ChalListUpdate, this.drawFoes);
    this.hear(PlayerModule.Ins, PlayerModuleEventType.PlayerFightUpdate, this.drawStrengths);
  }

  protected onChallenge(playerId: number): void {
    const store = SeasonArenaModule.Ins;
    if (store.isSkipBatle) store.challenge(playerId);
    else if (store.canPay()) this.askForTeam(playerId);
  }

  protected challenge(playerId: number): void {
    SeasonArenaModule.Ins.challenge(playerId);
  }

  private drawOwnRecord(): void {
    const { ui } = this;
    const { rank = 0, grade = 0 } = SeasonArenaModule.Ins.info ?? {};
    ui.my_ranking_lb.string = i18n('我的排名：${0}', rank || '—');
    ui.my_integral_lb.string = i18n('积分：${0}', grade);
    this.showStrength(ui.my_power_lb);
    ui.dayRewards.setData(rewardsOf(rewardRows(RankingType.RankingTypeSeasonArenaDaily), rank));
    const places = Number(ConstLO.get('ServerArenaServerPlayerNum')?.constValue) || 0;
    ui.serverArenaOpenRank.string = i18n('跨服赛参赛资格：竞技场排名前${0}', places);
    ui.serverArenaOpenRank.node.color = rank > 0 && rank <= places ? QUALIFIED_COLOR : MISSED_COLOR;
  }

  private drawFoes(): void {
    this.ui.challengeList.setData(this.rowsOf(SeasonArenaModule.Ins.chalList));
  }

  private drawStrengths(): void {
    this.showStrength(this.ui.my_power_lb);
    this.ui.challengeList.setData(this.rowsOf(SeasonArenaModule.Ins.chalList), { keepPlace: true });
  }

  private toggleSkip(): void {
    const store = SeasonArenaModule.Ins;
    store.isSkipBatle = !store.isSkipBatle;
    this.drawSkip();
  }

  private drawSkip(): void {
    this.ui.skipImg.active = SeasonArenaModule.Ins.isSkipBatle;
  }
}
