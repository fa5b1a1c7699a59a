import './EquipDataLoader';
import './EquipEntityParser';
import './views';
import { LoginPart, takeAtLogin } from '#module/common/loginParts';
import { HeroEquipModule } from './HeroEquipModule';

takeAtLogin(LoginPart.Equip, ({ equipInfo }) => HeroEquipModule.Ins.addEquipList(equipInfo?.equipList));
