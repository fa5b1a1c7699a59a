import { samples } from '#framework/view/samples';
import { UILayerType } from '#framework/view/UIEnums';
import { HeroModule } from '#module/hero/HeroModule';
import { HeroEquipModule } from './HeroEquipModule';
import { HeroEquipUtils } from './HeroEquipUtils';
import * as views from './views';

const wearer = () => HeroModule.Ins.teamHeroes[0].uuid;
const pieces = () => HeroEquipModule.Ins.getHeroEquips(wearer());

export default samples(
  views,
  {
    HeroEquipMainView: () => undefined,
    HeroEquipDetailView: () => {
      const [{ code, uuid, level, sectionLevel }] = pieces();
      return {
        code,
        uuid,
        showLevel: level,
        secLevel: sectionLevel,
        posInfo: { x: 360, y: 300, z: 120, w: 120 },
      };
    },
    HeroEquipUpSectionPanel: () => ({
      equipUuid: (pieces().find(HeroEquipUtils.isUpSectionLevel) ?? pieces()[0]).uuid,
    }),
    HeroEquipSubView: () => ({ myHeroUuid: wearer() }),
  },
  { HeroEquipMainView: UILayerType.FullScreen },
);
