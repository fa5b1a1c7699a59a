import { ActivityBaseView } from './ActivityBaseView';
import type { ActivityOpenData } from './ActivityOpenData';

/** An activity's screen that is a panel. Adds nothing else to `ActivityBaseView`. */
export class ActivityBasePanel<
  D extends ActivityOpenData | undefined = ActivityOpenData,
> extends ActivityBaseView<D> {
  override isPanel = true;
}
