import './views';
import { LoginPart, takeAtLogin } from '#module/common/loginParts';
import { HangUpModule } from './HangUpModule';
import { HangUpModuleEventType } from './HangUpModuleEventType';

takeAtLogin(LoginPart.HangUp, ({ hangUpSystemInfo }) => {
  const { hangUpInfo, challengeInfo } = hangUpSystemInfo ?? {};
  if (hangUpInfo) HangUpModule.Ins.updateInfo(hangUpInfo);
  if (challengeInfo) HangUpModule.Ins.updateChallengeInfo(challengeInfo);
  HangUpModule.Ins.dispatchEvent(HangUpModuleEventType.Inited);
});
