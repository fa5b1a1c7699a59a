import { ActivityType } from '#proxy/proto/ActivityProto';
import { moonWays } from '../festivals';
import { FestivalView } from './FestivalView';

/** The festival of the full moon. */
export class ActMidAutumnEntrance extends FestivalView {
  override skinName = 'activity/prefabs/views/midAutumn/ActMidAutumnEntrance';
  protected readonly harvest = ActivityType.CutDownTrees;
  protected readonly ways = moonWays;
}
