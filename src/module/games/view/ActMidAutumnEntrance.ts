import { ActivityType } from '#proxy/proto/ActivityProto';
import { moonButtons } from '../festivals';
import { FestivalView } from './FestivalView';

/** Screen of the moon festival. */
export class ActMidAutumnEntrance extends FestivalView {
  override skinName = 'activity/prefabs/views/midAutumn/ActMidAutumnEntrance';
  protected readonly harvest = ActivityType.CutDownTrees;
  protected readonly buttons = moonButtons;
}
