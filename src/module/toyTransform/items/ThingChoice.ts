import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import type { Thing } from '../Subject';
import { ThingItem } from './ThingItem';

/** A thing in the laboratory's list, with a red dot if the player can improve it now. */
export class ThingChoice extends ThingItem {
  override get data(): EntityRecord | undefined {
    return super.data;
  }
  override set data(thing: EntityRecord | undefined) {
    super.data = thing;
    NoticeMgr.Ins.setNoticeImg(this.node, (thing as Thing | undefined)?.isDue === true);
  }
}
