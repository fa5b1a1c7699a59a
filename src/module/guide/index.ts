import './views';
import { LoginPart, takeAtLogin } from '#module/common/loginParts';
import { crystalGuests } from '#module/crystal_tower/crystalGuests';
import { GuideModule } from './GuideModule';
import { GuideLockTypes } from './types/GuideLockTypes';

takeAtLogin(LoginPart.Guide, ({ guideInfo }) => GuideModule.Ins.updateGuideInfo(guideInfo));
crystalGuests.holdsList = () => GuideModule.Ins.isLock(GuideLockTypes.CrystalViewRoll);
crystalGuests.onRest = () => GuideModule.Ins.tiggerCheck();
