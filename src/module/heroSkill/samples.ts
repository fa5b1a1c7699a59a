import { HeroLO } from '#config/table/heroes';
import { samples } from '#framework/view/samples';
import { UILayerType } from '#framework/view/UIEnums';
import { HeroModule } from '#module/hero/HeroModule';
import { awakeningOf } from '#rules/growth/heroStars';
import * as views from './views';

const posInfo = { x: 360, y: 420, z: 108, w: 108 };
const kindOf = (code: number) => HeroLO.get(code)?.subType ?? 0;
/** A hero that can be awakened. */
const awakener = () => {
  const { heroList } = HeroModule.Ins;
  return heroList.find(({ code }) => awakeningOf(kindOf(code), 1)) ?? heroList[0];
};
const skills = () => {
  const { code } = awakener();
  return { before: HeroLO.get(code)?.actSkill, after: awakeningOf(kindOf(code), 1)?.actSkill };
};

export default samples(
  views,
  {
    SkillDetailPanel: () => ({ code: skills().before, isShowBtn: true, btnCb: () => undefined, posInfo }),
    HeroSkillAwakeDetailView: () => ({
      code: skills().before,
      isHandBook: true,
      unlock: true,
      heroCurAwakedLevel: 4,
      skillAwakeLevel: 1,
      posInfo,
      heroSubType: kindOf(awakener().code),
    }),
    HeroAwakeView: awakener,
    HeroAwakeSuccessView: () => ({
      heroUUid: awakener().uuid,
      oldSkill: { code: skills().before, showSkillType: false },
      newSkill: {
        code: skills().after,
        unlock: true,
        showSkillType: false,
        isShowAwakeLb: true,
        heroCurAwakedLevel: 4,
        skillAwakeLevel: 1,
      },
      curAwakeLevel: 1,
    }),
  },
  { SkillDetailPanel: UILayerType.Tooltip, HeroSkillAwakeDetailView: UILayerType.Tooltip },
);
