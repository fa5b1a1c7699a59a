import { ActivityType } from '#proxy/proto/ActivityProto';
import { lanternWays } from '../festivals';
import { FestivalView } from './FestivalView';

/** Lantern festival: the ways to its activities, and the gifts that have grown meanwhile. */
export class ActLanternEntrance extends FestivalView {
  override skinName = 'activity/prefabs/views/lantern/ActLanternEntrance';
  protected readonly harvest = ActivityType.LanternPray;
  protected readonly ways = lanternWays;
}
