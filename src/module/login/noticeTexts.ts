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
  /** Whether no part is missing. The player can't agree to an incomplete text. */
  isComplete: boolean;
}

type Key = keyof NoticeFile;

/** For each type: the texts that it consists of, and the message in place of a missing one. */
const contents: Readonly<Partial<Record<NoticeContentType, readonly (readonly [Key, string])[]>>> = {
  [NoticeContentType.UserProto]: [['user', '获取用户协议失败']],
  [NoticeContentType.PrivacyProto]: [['privacy', '获取隐私协议失败']],
  [NoticeContentType.UserAndPrivacy]: [
    ['user', '获取用户协议失败'],
    ['privacy', '获取协议失败'],
  ],
  [NoticeContentType.Age16]: [['age16', '获取协议失败']],
};

/** Returns the id of the load, with which it can be stopped. */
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

/** The text of one type from a loaded file. */
export function textOf(type: NoticeContentType, file: NoticeFile | undefined): NoticeText {
  const parts = contents[type] ?? [];
  if (!file) return { text: i18n('获取协议失败'), isComplete: false };
  return {
    text: parts.map(([key, failure]) => file[key] || i18n(failure)).join('\n'),
    isComplete: parts.every(([key]) => Boolean(file[key])),
  };
}
