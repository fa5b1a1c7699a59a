import { samples } from '#framework/view/samples';
import { HeroModule } from '#module/hero/HeroModule';
import { Feature } from '#proxy/proto/CommonProto';
import { BattleFormationModule } from './BattleFormationModule';
import * as views from './views';

const member = () => HeroModule.Ins.teamHeroes[1].uuid;
const newcomer = () => {
  const places = BattleFormationModule.Ins.getUuid2BattlePosMap(1);
  return HeroModule.Ins.heroList.find(({ pos, uuid }) => !pos && !(uuid in places))?.uuid ?? '';
};
const inTeam = () => Object.keys(BattleFormationModule.Ins.getUuid2BattlePosMap(1))[0] ?? member();

export default samples(views, {
  HeroFormationView: () => ({ moduleId: Feature.DailyFortress }),
  HeroSelectView: () => ({ originUuid: member() }),
  HeroRebornPutDownPanel: () => ({ heroUuid: member() }),
  BattleFormationMapChangePanel: () => ({ teamId: 1, heroUuid: newcomer() }),
  BattleFormationHeroPanel: () => ({ teamId: 1, heroUuid: inTeam() }),
  BattleFormationArtifactSelectView: () => ({ heroUuid: inTeam(), teamId: 1 }),
  BattleFormationRuneSelectView: () => ({ pos: 1, heroUUid: inTeam(), teamId: 1 }),
});
