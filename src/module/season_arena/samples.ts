import { samples } from '#framework/view/samples';
import { UILayerType } from '#framework/view/UIEnums';
import { SeasonArenaModule } from './SeasonArenaModule';
import { SeasonArenaSubViewType } from './SeasonArenaSubViewType';
import * as views from './views';

export default samples(
  views,
  {
    SeasonArenaMainView: () => ({ subViewType: SeasonArenaSubViewType.LocalArena }),
    SeasonArenaBattleRecordView: () => SeasonArenaModule.Ins.askForRecords(),
  },
  { SeasonArenaMainView: UILayerType.FullScreen, LocalSeasonArenaSubView: UILayerType.FullScreen },
);
