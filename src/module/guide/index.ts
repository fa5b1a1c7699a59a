import './views';
import { LoginPart, takeAtLogin } from '#module/common/loginParts';
import { GuideModule } from './GuideModule';

takeAtLogin(LoginPart.Guide, ({ guideInfo }) => GuideModule.Ins.updateGuideInfo(guideInfo));
