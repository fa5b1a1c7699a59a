import { HeroLO } from '#config/table/heroes';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { HeroModule } from '#module/hero/HeroModule';
import type { RuneDataLoader } from '#module/rune/RuneDataLoader';
import { RuneModule } from '#module/rune/RuneModule';
import { runeRequests } from '#module/rune/runeRequests';
import { spareNumOf } from '#module/rune/runeValues';
import { RuneReSolveView } from '#module/rune/views';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';
import type { BagSelecter } from './BagSelecter';
import { piecesOf, wearerOf } from './piecesOf';

/** Name of one of the player's heroes; empty if there is no such hero. */
function nameOf(heroUuid: string): string {
  const row = HeroLO.get(HeroModule.Ins.getHero(heroUuid)?.code ?? 0);
  return (row && HeroModule.Ins.getHeroNameFromLo(row)) ?? '';
}

/** Tab for runes. Unworn runes come first, as they can be dismantled. */
export const BagRuneSelecter: BagSelecter<RuneDataLoader> = {
  desc: '符文',
  icon: 'handBook/ui/ui/common_btn_fuwen',
  getAllInfo: () => piecesOf(EntityType.EEntityTypeRune, RuneModule.Ins.runeList),
  rank: (rune) => [wearerOf(rune) ? 0 : 1, rune.level, rune.config.type],

  describe(rune) {
    const hero = nameOf(wearerOf(rune));
    return hero ? `${rune.desc}\n${i18n`${hero}佩戴中`}` : rune.desc;
  },

  actionFor(itemInfo) {
    const { originData: rune } = itemInfo;
    const isOpen = () => UnlockMgr.Ins.checkPass(Feature.Rune, true).allow;
    if (rune?.heroUuid) {
      const { uuid, heroUuid, pos } = rune;
      const putDown = () => isOpen() && runeRequests.putDown({ uuid, heroUuid, pos });
      return { words: i18n('拆卸'), color: BTN_COLOR.BLUE, run: putDown };
    }
    const decompose = () => {
      if (!isOpen()) return;
      if (rune && !spareNumOf(rune)) PopMgr.Ins.show(i18n('队伍中的英雄正佩戴该符文'));
      else UIMgr.Ins.open(RuneReSolveView, UILayerType.View, { itemInfo });
    };
    return { words: i18n('分解'), run: decompose };
  },
};
