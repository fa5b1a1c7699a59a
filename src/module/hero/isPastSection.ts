import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { UnlockType } from '#proxy/proto/CommonProto';

/** Whether the adventure has gone beyond a section. */
export const isPastSection = (section: number): boolean =>
  UnlockMgr.Ins.checkPassForInfo([UnlockType.HangUpSection, section]);
