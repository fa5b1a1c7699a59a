import { samples } from '#framework/view/samples';
import { UILayerType } from '#framework/view/UIEnums';
import { sampleBattle } from '#module/battle/sampleBattle';
import { BattleVo } from '#module/battle/vos/BattleVo';
import { RankConfig } from '#module/rank/RankConfig';
import type { RankTab } from '#module/rank/RankTab';
import { BattleType } from '#proxy/proto/BattleProto';
import * as views from './views';

export default samples(
  views,
  {
    QualifyingMatchView: () => ({
      found: new BattleVo(sampleBattle({ battleType: BattleType.EBattleTypeSeasonArena, enemies: 5 })),
    }),
    QualifyingLevelUpdateView: () => ({ from: 15, to: 16 }),
    QualifyHonourRankView: () => ({ area: 2 }),
    QaulifyingRankView: () => RankConfig.QualifyingRank?.[0] as RankTab,
  },
  { QualifyingMainView: UILayerType.FullScreen, QualifyHonourRankView: UILayerType.FullScreen },
);
