import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import type { JsonAsset } from '#engine/assets/JsonAsset';
import { languageVariant } from '#extension/game/languageVariant';
import { i18n } from '#runtime/i18n';
import { NoticeContentType } from './NoticeContentType';

/** A file of texts that the channel supplies. */
interface NoticeFile {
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

/** Path of the file with the texts of one type. */
export function noticePath(type: NoticeContentType): string {
  const name =
    type === NoticeContentType.Age16
      ? 'age16'
      : SDKMgr.Ins.getPerformConfig(PerformType.UserAndPrivacy, 'default');
  return languageVariant(`userProto/${name}.json`);
}

/** The text of one type from its file, if that has loaded. */
export function textOf(type: NoticeContentType, asset: JsonAsset | null | undefined): NoticeText {
  const parts = contents[type] ?? [];
  const file = asset?.json as NoticeFile | null | undefined;
  if (!file) return { text: i18n('获取协议失败'), isComplete: false };
  return {
    text: parts.map(([key, failure]) => file[key] || i18n(failure)).join('\n'),
    isComplete: parts.every(([key]) => Boolean(file[key])),
  };
}
