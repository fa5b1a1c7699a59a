import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { JsonAsset } from '#engine/assets/JsonAsset';
import { languageVariant } from '#extension/game/languageVariant';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { i18n } from '#runtime/i18n';
import { NoticeContentType } from './NoticeContentType';

/** A file of texts that the channel supplies. */
export interface NoticeFile {
  user?: string;
  privacy?: string;
  age16?: string;
}

export interface NoticeText {
  text: string;
  /** Nobody can agree to a text that isn't there. */
  isWhole: boolean;
}

type Key = keyof NoticeFile;

/** The texts of each kind, and what stands there when one is missing. */
const contents: Readonly<Partial<Record<NoticeContentType, readonly (readonly [Key, string])[]>>> = {
  [NoticeContentType.UserProto]: [['user', '获取用户协议失败']],
  [NoticeContentType.PrivacyProto]: [['privacy', '获取隐私协议失败']],
  [NoticeContentType.UserAndPrivacy]: [
    ['user', '获取用户协议失败'],
    ['privacy', '获取协议失败'],
  ],
  [NoticeContentType.Age16]: [['age16', '获取协议失败']],
};

/** Answers the id of the load, by which it can be stopped. */
export function loadNoticeFile(
  type: NoticeContentType,
  done: (file: NoticeFile | undefined) => void,
): number | undefined {
  const name =
    type === NoticeContentType.Age16
      ? 'age16'
      : SDKMgr.Ins.getPerformConfig(PerformType.UserAndPrivacy, 'default');
  const path = languageVariant(`userProto/${name}.json`);
  return ResourceManager.sInstance.load(path, JsonAsset, (_error, asset) =>
    done((asset?.json as NoticeFile | undefined) ?? undefined),
  );
}

/** What the board shows of a file. */
export function textOf(type: NoticeContentType, file: NoticeFile | undefined): NoticeText {
  const parts = contents[type] ?? [];
  if (!file) return { text: i18n('获取协议失败'), isWhole: false };
  return {
    text: parts.map(([key, failure]) => file[key] || i18n(failure)).join('\n'),
    isWhole: parts.every(([key]) => Boolean(file[key])),
  };
}
