import './AdvertEarnings';
import './views';
import { addReportFacts } from '#core/sdk/reportFacts';
import { LoginPart, takeAtLogin } from '#module/common/loginParts';
import { HangUpModule } from './HangUpModule';

takeAtLogin(LoginPart.HangUp, (info) => HangUpModule.Ins.takeLogin(info));
addReportFacts(() => ({ roleMap: HangUpModule.Ins.section }));
