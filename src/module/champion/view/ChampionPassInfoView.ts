import type { RankRowData } from '#component/player/RnakSubViewItem';
import type { EntityLike } from '#framework/service/entity/EntityTypes';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleUtils } from '#module/battle/utils/BattleUtils';
import { BattleStatisticsView } from '#module/battle/views';
import { BattleVo } from '#module/battle/vos/BattleVo';
import { CommonHeroInfoDetailView } from '#module/common/views';
import { BattleSide } from '#proxy/proto/BattleProto';
import type { PassInfo_Champion_S2C } from '#proxy/proto/ChampionProto';
import { CommonRankItem_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';
import { ChampionModule } from '../ChampionModule';

export interface ChampionPassInfoData {
  readonly rewardList: readonly EntityLike[];
  readonly championStageId: number;
}

/** Rewards of a floor, and the players who have won it, with their heroes. */
export class ChampionPassInfoView extends BasePanel<ChampionPassInfoData> {
  override skinName = 'champion/prefabs/championPassInfoView';
  private readonly ui = this.parts({ reward_list: ListView, info_list: ScrollerListComponent });
  private floor = 0;

  override initRunData({ rewardList, championStageId: floor }: ChampionPassInfoData): void {
    this.floor = floor;
    const { reward_list, info_list } = this.ui;
    reward_list.setData(rewardList);
    info_list.clearForLoading();
    ChampionModule.Ins.askWinners(floor, (winners) => {
      if (this.floor === floor) info_list.setData(winners.map(rowOf));
    });
  }

  override onClose(): void {
    this.floor = 0;
  }
}

function rowOf(winner: PassInfo_Champion_S2C, place: number): RankRowData {
  const playerBaseInfo = winner.battleRecord?.teams[0]?.baseInfo;
  const rankData = Object.assign(new CommonRankItem_GameDef_S2C(), {
    rank: place + 1,
    key: playerBaseInfo?.fightCap ?? 0,
    playerBaseInfo,
  });
  return { rankData, keyString: i18n('战力'), showCheckFunc: () => showStatistics(winner) };
}

/** Opens the statistics of the winner's battle. A tap on one of the winner's heroes shows its equipment. */
function showStatistics({ battleRecord, ...owned }: PassInfo_Champion_S2C): void {
  if (!battleRecord) return;
  const { teams, entityResults, battleType, result } = battleRecord;
  UIMgr.Ins.open(BattleStatisticsView, UILayerType.View, {
    battleVo: new BattleVo({ teams, entityResults, battleType, result }),
    clickItemCb: (_, { entityId, heroCode }) => {
      const hero = owned.heroList.find(({ code }) => code === heroCode);
      if (BattleUtils.GetCampByID(entityId) !== BattleSide.EBattleSideAttack || !hero) return;
      const ofHero = <T extends { heroUuid?: string }>(things: Iterable<T>) =>
        [...things].filter(({ heroUuid }) => heroUuid === hero.uuid);
      UIMgr.Ins.open(CommonHeroInfoDetailView, UILayerType.View, {
        hero,
        equipList: ofHero(owned.equipList),
        runeList: ofHero(owned.runeList),
        heroArtifactList: ofHero(owned.heroArtifactList),
      });
    },
  });
}
