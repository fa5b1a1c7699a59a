import './EquipDataLoader';
import './EquipEntityParser';
import './views';
import { LoginPart, takeAtLogin } from '#module/common/loginParts';
import { heroGear } from '#module/hero/heroGear';
import { HeroEquipModule } from './HeroEquipModule';

takeAtLogin(LoginPart.Equip, ({ equipInfo }) => HeroEquipModule.Ins.addEquipList(equipInfo?.equipList));

heroGear.canRaiseEquip = (heroUuid) => HeroEquipModule.Ins.isHeroHaveEquipRed(heroUuid);
