import { NNoticeLO } from '#config/table/messages';
import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { Feature } from '#proxy/proto/CommonProto';
import { md5 } from '#runtime/Digest';

const KEY = 'Announcement';
/** Number of announcements remembered as seen. */
const MAX_REMEMBERED = 3;

const readSeen = () => [...(UserCacheMgr.Ins.getData<string[]>(KEY, Array) ?? [])];

/** Digest of the announcement's content, which shows whether it has changed. */
function fingerprint(): string {
  let text = '';
  for (const { code, point, desc } of NNoticeLO.store.getValues()) text += `${code + point}${desc}`;
  return md5(text);
}

/** Marks the current announcement as seen, so that it no longer opens by itself. */
export function rememberAnnouncement(): void {
  UserCacheMgr.Ins.saveData(KEY, [...readSeen(), fingerprint()].slice(-MAX_REMEMBERED));
}

/** After a login: shows the announcement when its content is new. */
export function checkAndOpenAnnouncement(): void {
  if (readSeen().includes(fingerprint())) return;
  const isOpen = UnlockMgr.Ins.checkPass(Feature.Notice).allow;
  if (isOpen && SDKMgr.Ins.getPerformConfig(PerformType.CloseAnnouncement, 1) === 1) {
    UIMgr.Ins.open('AnnouncementPanel', UILayerType.View);
  } else rememberAnnouncement();
}
