import './EquipDataLoader';
import './EquipEntityParser';
import './views';
import { LoginPart, takeAtLogin } from '#module/common/loginParts';
import { heroGear } from '#module/hero/heroGear';
import { HeroEquipModule } from './HeroEquipModule';
import { HeroEquipUtils } from './HeroEquipUtils';

takeAtLogin(LoginPart.Equip, ({ equipInfo }) => HeroEquipModule.Ins.addEquipList(equipInfo?.equipList));

heroGear.attributesOf = (heroUuid) => HeroEquipUtils.getAttributes(heroUuid);
heroGear.canRaiseEquip = (heroUuid) => HeroEquipModule.Ins.isHeroHaveEquipRed(heroUuid);
