import { ChampionLO } from '#config/table/dungeons';
import { samples } from '#framework/view/samples';
import { UILayerType } from '#framework/view/UIEnums';
import { readJson } from '#runtime/readJson';
import * as views from './views';

export default samples(
  views,
  {
    ChampionPassInfoView: () => ({
      championStageId: 23,
      rewardList: readJson(ChampionLO.get(23)?.passReward),
    }),
  },
  { ChampionView: UILayerType.FullScreen },
);
