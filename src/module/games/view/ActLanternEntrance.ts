import { ActivityType } from '#proxy/proto/ActivityProto';
import { lanternWays } from '../festivals';
import { FestivalView } from './FestivalView';

/** The lantern festival. */
export class ActLanternEntrance extends FestivalView {
  override skinName = 'activity/prefabs/views/lantern/ActLanternEntrance';
  protected readonly harvest = ActivityType.LanternPray;
  protected readonly ways = lanternWays;
}
