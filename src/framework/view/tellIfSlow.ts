import { currentTouch } from '#engine/input/TouchDispatcher';
import { i18n } from '#runtime/i18n';
import { TimeMgr } from '#runtime/TimeMgr';
import { PopMgr } from './PopMgr';

/** Seconds after which a player wonders whether a tap has counted. */
const NOTICEABLE_WAIT = 1;

/**
 * To be called when something begins to load. If a tap has caused that, and the player still waits for it after a
 * moment, a message says so. Returns a function to be called at the end of the load.
 */
export function tellIfSlow(isWanted: () => boolean): () => void {
  if (!currentTouch()) return () => {};
  const timer = TimeMgr.Ins.callLater(NOTICEABLE_WAIT, () => {
    if (isWanted()) PopMgr.Ins.show(i18n('加载中…'));
  });
  return () => TimeMgr.Ins.remove(timer);
}
