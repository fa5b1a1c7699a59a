import './SummonerDermaDataLoader';
import './SummonerDermaEntityParser';
import './SummonerTitleModule';
import './views';
import { LoginPart, takeAtLogin } from '#module/common/loginParts';
import { addHandBookKind, HandBook_Type } from '#module/hand_book/handBooks';
import { EEntityType_Common_Enum } from '#proxy/proto/CommonProto';
import { SummonerModule } from './SummonerModule';
import { skinKind } from './skinKind';

takeAtLogin(LoginPart.Summoner, ({ summonerInfo }) => {
  if (summonerInfo?.info) SummonerModule.Ins.updateSummonerInfo(summonerInfo.info);
});

addHandBookKind(HandBook_Type.Skin, EEntityType_Common_Enum.EEntityTypeSummonerDerma, skinKind);
