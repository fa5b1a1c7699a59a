import { ActivityType } from '#proxy/proto/ActivityProto';
import { FlyMoonView } from './FlyMoonView';

/** Lantern Games: the lantern festival's version of To the Moon, with dumplings. */
export class ActView6017 extends FlyMoonView {
  override skinName = 'activity/prefabs/views/lantern/ActView6017';
  override actCode = ActivityType.Activity6017;
  override bulletIcon1 = 'activity/ui/lantern/entrance/6017/yx_icon_datangyuan';
  override bulletIcon2 = 'activity/ui/lantern/entrance/6017/yx_icon_datangyuan2';
}
