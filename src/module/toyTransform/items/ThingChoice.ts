import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import type { Thing } from '../Subject';
import { ThingItem } from './ThingItem';

/** A thing in the list of those that can be changed. A dot marks those whose next step is due. */
export class ThingChoice extends ThingItem {
  override get data(): EntityRecord | undefined {
    return super.data;
  }
  override set data(thing: EntityRecord | undefined) {
    super.data = thing;
    NoticeMgr.Ins.setNoticeImg(this.node, (thing as Thing | undefined)?.isDue === true);
  }
}
