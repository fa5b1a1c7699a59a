import { ActivityType } from '#proxy/proto/ActivityProto';
import { moonWays } from '../festivals';
import { FestivalView } from './FestivalView';

/** Moon festival: the ways to its activities, and the gifts that have grown meanwhile. */
export class ActMidAutumnEntrance extends FestivalView {
  override skinName = 'activity/prefabs/views/midAutumn/ActMidAutumnEntrance';
  protected readonly harvest = ActivityType.CutDownTrees;
  protected readonly ways = moonWays;
}
