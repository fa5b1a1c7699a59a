import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { HeroArtifactDataLoader } from '#module/hero_artifact/HeroArtifactDataLoader';
import { HeroArtifactModule } from '#module/hero_artifact/HeroArtifactModule';
import { NoticeType } from '#module/notice/NoticeType';
import { EntityType } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';
import type { BagSelecter } from './BagSelecter';
import { piecesOf, wearerOf } from './piecesOf';

/** Tab for toys. */
export const BagArtifactSelecter: BagSelecter<HeroArtifactDataLoader> = {
  desc: '玩具@all',
  icon: 'handBook/ui/ui/common_btn_wanju',
  notice: NoticeType.bagToyRedpoint,
  getAllInfo: () => piecesOf(EntityType.EEntityTypeHeroArtifact, HeroArtifactModule.Ins.piles),
  /** Worn ones first. */
  rank: (toy) => [wearerOf(toy) ? 1 : 0, toy.config.color, toy.config.sectionLevel],
  isReady: ({ originData }) => HeroArtifactModule.Ins.isArtifactCanUpStar(originData),
  actionFor: ({ originData: toyInfo }) => ({
    words: i18n('查看详情'),
    run: () => UIMgr.Ins.open('ToyDetailView', UILayerType.View, { toyInfo, isShowUpStar: true }),
  }),
};
