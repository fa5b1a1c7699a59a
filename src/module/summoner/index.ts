import './views';
import { LoginPart, takeAtLogin } from '#module/common/loginParts';
import { SummonerModule } from './SummonerModule';

takeAtLogin(LoginPart.Summoner, ({ summonerInfo }) => {
  if (summonerInfo?.info) SummonerModule.Ins.updateSummonerInfo(summonerInfo.info);
});
