import { samples } from '#framework/view/samples';
import { UILayerType } from '#framework/view/UIEnums';
import { BattleType } from '#proxy/proto/BattleProto';
import * as views from './views';

export default samples(
  views,
  { CanyonBattleView: () => ({ battleType: BattleType.EBattleTypeCanyon }) },
  { CanyonMainView: UILayerType.FullScreen },
);
