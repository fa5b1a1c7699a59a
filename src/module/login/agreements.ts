import { AgentMgr } from '#core/agent/AgentMgr';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { UserCacheVo } from '#core/userCache/UserCacheVo';
import { NoticeContentType } from './NoticeContentType';

const USER = 1 << NoticeContentType.UserProto;
const PRIVACY = 1 << NoticeContentType.PrivacyProto;

/** Each account on the device has its own record. */
const key = () => `UserProtocol${AgentMgr.Ins.account}`;

function acceptedBits(): number {
  return Number.parseInt(UserCacheMgr.Ins.getGlobalData<UserCacheVo>(key())?.data ?? '', 10) || 0;
}

/** Whether the account has agreed to both texts. */
export function hasAgreed(): boolean {
  const both = USER | PRIVACY;
  return (acceptedBits() & both) === both;
}

/** Records that the account has agreed to the texts of the notice board. */
export function agreeTo(type: NoticeContentType): void {
  const bits = type === NoticeContentType.UserAndPrivacy ? USER | PRIVACY : 1 << type;
  const record = new UserCacheVo();
  record.type = 'number';
  record.data = String(acceptedBits() | bits);
  UserCacheMgr.Ins.saveGlobalData(key(), record);
}
