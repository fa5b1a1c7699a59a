import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import { constNumber } from '#config/constants';
import { Label } from '#engine/text/Label';
import { ListView } from '#framework/view/list/ListView';
import { NoticeType } from '#module/notice/NoticeType';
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
  protected readonly store = SeasonArenaModule.Ins;
  protected readonly records = SeasonArenaBattleRecordView;
  protected readonly ranks = 'SeasonArenaRank';
  protected readonly rewards = 'SeasonArenaReward';
  private readonly ui = this.parts({
    resourceBar: ResourceBarComponent,
    my_ranking_lb: Label,
    my_power_lb: Label,
    my_integral_lb: Label,
    serverArenaOpenRank: Label,
    dayRewards: ListView,
  });

  protected get ownLabels(): readonly [Label, Label, Label] {
    return [this.ui.my_ranking_lb, this.ui.my_integral_lb, this.ui.my_power_lb];
  }

  protected get own() {
    return this.store.info;
  }

  protected get isSkipped(): boolean {
    return this.store.isSkipBatle;
  }
  protected set isSkipped(value: boolean) {
    this.store.isSkipBatle = value;
  }

  override updateView(): void {
    const { costLoader, chalList } = this.store;
    // Fights of other players change this player's record.
    if (chalList.length) this.store.askForInfo();
    else this.store.refresh();
    this.ui.resourceBar.setData({ data: costLoader ? [[costLoader.type, costLoader.code, true]] : [] });
    super.updateView();
  }

  override addEvents(): void {
    super.addEvents();
    this.hear(this.store, SeasonArenaType.InfoUpdate, this.drawOwnRecord);
    this.hear(this.store, SeasonArenaType.InfoUpdate, this.drawStrengths);
    this.hear(this.store, SeasonArenaType.ChalListUpdate, this.drawFoes);
  }

  protected checkFights(): boolean {
    return this.store.canPay();
  }

  protected override drawOwnRecord(): void {
    super.drawOwnRecord();
    const { ui } = this;
    const rank = this.own?.rank ?? 0;
    ui.dayRewards.setData(rewardsOf(rewardRows(RankingType.RankingTypeSeasonArenaDaily), rank));
    const places = constNumber('ServerArenaServerPlayerNum');
    ui.serverArenaOpenRank.string = i18n('跨服赛参赛资格：竞技场排名前${0}', places);
    ui.serverArenaOpenRank.node.color = rank > 0 && rank <= places ? QUALIFIED_COLOR : MISSED_COLOR;
  }
}
