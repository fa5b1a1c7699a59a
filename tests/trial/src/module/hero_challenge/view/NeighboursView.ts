import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { BaseView } from '#framework/view/base/BaseView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonRankAndRewardPanelViewType } from '#module/rank/RankEnumType';
import { RankEventType } from '#module/rank/RankEventType';
import { RankModule } from '#module/rank/RankModule';
import { CommonRankAndRewardPanel } from '#module/rank/views';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { i18n } from '#runtime/i18n';
import { HeroChallengeModule } from '../HeroChallengeModule';
import { HeroChallengeModuleEventType } from '../HeroChallengeModuleEventType';

const RANKS = RankingType.RankingTypeHeroChallenge;

/** The list of neighbours, and the player's own rank. */
export class NeighboursView extends BaseView {
  override skinName = 'hero_challenge/prefabs/neighboursView';
  private readonly ui = this.parts({
    resourceBar: ResourceBarComponent,
    neighbours: ScrollerListComponent,
    lb_place: Label,
    btn_rank: GameButton,
  });

  override updateView(): void {
    this.ui.resourceBar.setData({
      data: [[EntityType.EEntityTypeMoney, Currency.EPropertyTypeDiamond, true]],
    });
    this.draw();
  }

  override addEvents(): void {
    this.hear(HeroChallengeModule.Ins, HeroChallengeModuleEventType.NeighboursUpdate, this.draw);
    // `draw` requests the ranking, so drawing after an error would repeat the request without an end.
    this.hear(RankModule.Ins, RankEventType.GetRankList, (_, { err }) => err || this.draw());
    this.onTap(this.ui.btn_rank, () => {
      const ranking = {
        viewType: CommonRankAndRewardPanelViewType.RANK,
        rankType: RANKS,
        rankTypeTxt: '积分',
      };
      UIMgr.Ins.open(CommonRankAndRewardPanel, UILayerType.View, { viewConfig: [ranking] });
    });
  }

  private draw(): void {
    const { neighbours, lb_place } = this.ui;
    neighbours.setData(HeroChallengeModule.Ins.neighbours, { keepPlace: true });
    RankModule.Ins.getRankList(RANKS);
    const { key, rank } = RankModule.Ins.getLocalRankList(RANKS)?.selfRank ?? {};
    lb_place.string = rank ? i18n('积分 ${0} · 第${1}名', key, rank) : i18n('未上榜');
  }
}
