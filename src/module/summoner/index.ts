import './SummonerDermaDataLoader';
import './SummonerDermaEntityParser';
import './SummonerTitleModule';
import './views';
import { LoginPart, takeAtLogin } from '#module/common/loginParts';
import { addHandBookKind, HandBook_Type } from '#module/hand_book/handBooks';
import { unlockFacts } from '#module/player/unlockRules';
import { EntityType } from '#proxy/proto/CommonProto';
import { SummonerModule } from './SummonerModule';
import { skinKind } from './skinKind';

takeAtLogin(LoginPart.Summoner, ({ summonerInfo }) => {
  if (summonerInfo?.info) SummonerModule.Ins.updateSummonerInfo(summonerInfo.info);
});

unlockFacts.section = () => SummonerModule.Ins.info?.sectionLevel ?? 0;

addHandBookKind(HandBook_Type.Skin, EntityType.EEntityTypeSummonerDerma, skinKind);
