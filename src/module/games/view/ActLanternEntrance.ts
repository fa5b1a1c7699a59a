import { ActivityType } from '#proxy/proto/ActivityProto';
import { lanternButtons } from '../festivals';
import { FestivalView } from './FestivalView';

/** Screen of the lantern festival. */
export class ActLanternEntrance extends FestivalView {
  override skinName = 'activity/prefabs/views/lantern/ActLanternEntrance';
  protected readonly harvest = ActivityType.LanternPray;
  protected readonly buttons = lanternButtons;
}
