import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { MagicalDataLoader } from '#module/magical/MagicalDataLoader';
import { MagicalModule } from '#module/magical/MagicalModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { MagicalType } from '#proxy/proto/MagicalProto';
import { i18n } from '#runtime/i18n';
import type { BagSelecter } from './BagSelecter';
import { piecesOf, wearerOf } from './piecesOf';

/** Tab for magic artifacts, and for the materials that raise them. */
export const BagMagicalSelecter: BagSelecter<MagicalDataLoader> = {
  desc: '神器@all',
  icon: 'handBook/ui/ui/common_btn_shenqi',
  getAllInfo: () => piecesOf(EntityType.EEntityTypeMagical, MagicalModule.Ins.magicals.list),
  /** Worn ones first. */
  rank: (piece) => [wearerOf(piece) ? 1 : 0, piece.color, piece.starLevel, piece.level, -piece.code],

  actionFor({ config, uuid: myMagicalUuid }) {
    if (config.type !== MagicalType.Normal) return undefined;
    const data = { myMagicalUuid, showGoWearBtn: true };
    return {
      words: i18n('查看详情'),
      run: () => UIMgr.Ins.open('MagicalDetailPanel', UILayerType.View, data),
    };
  },
};
