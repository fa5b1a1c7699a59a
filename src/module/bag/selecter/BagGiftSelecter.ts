import { constNumber } from '#config/constants';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { MagicalModule } from '#module/magical/MagicalModule';
import { NoticeType } from '#module/notice/NoticeType';
import { EntityType } from '#proxy/proto/CommonProto';
import { ItemType, UseType } from '#proxy/proto/PropProto';
import { piecesForOne } from '#rules/growth/bag';
import { i18n } from '#runtime/i18n';
import type { ItemDataLoader } from '../ItemDataLoader';
import { BagItemUseView, BagNonselectableItemUsePanel } from '../views';
import type { BagSelecter } from './BagSelecter';
import { isGift, isShown, itemsOf, rankOfItem } from './itemsOf';

/** Number of artifacts that the player has room for; undefined if the gifts hold none or all of them fit. */
function roomFor({ effectData, hasNum }: ItemDataLoader): number | undefined {
  if (effectData[0]?.[0] !== EntityType.EEntityTypeMagical) return undefined;
  const held = MagicalModule.Ins.uuid2MagicalMap.size;
  const room = Math.max(0, constNumber('PetBagMaxSize') - held);
  return hasNum > room ? room : undefined;
}

const isPiece = ({ config }: ItemDataLoader) => config.type === ItemType.EPropTypeChip2;

/** Tab for boxes, gifts, and pieces that can be combined. */
export const BagGiftSelecter: BagSelecter<ItemDataLoader> = {
  desc: '礼包',
  icon: 'bag/ui/common_btn_libao',
  notice: NoticeType.bagItemRedpoint,
  getAllInfo: () => itemsOf((item) => isShown(item) && isGift(item)),
  rank: rankOfItem,
  isReady: (item) => !isPiece(item) || item.hasNum >= piecesForOne(item.config),

  actionFor(itemInfo) {
    if (!this.isReady?.(itemInfo)) return undefined;
    const { type, useType } = itemInfo.config;
    const isChoice = type === ItemType.EPropTypeSelectBox && useType === UseType.Direct;
    const run = () => {
      const data = { itemInfo, maxNum: roomFor(itemInfo) };
      UIMgr.Ins.open(isChoice ? BagItemUseView : BagNonselectableItemUsePanel, UILayerType.View, data);
    };
    return { words: i18n(isPiece(itemInfo) ? '合成' : '使用'), run };
  },
};
