import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { UnlockType } from '#proxy/proto/CommonProto';

/** Whether the player has passed a section of the adventure. */
export const isPastSection = (section: number): boolean =>
  UnlockMgr.Ins.checkPassForInfo([UnlockType.HangUpSection, section]);
